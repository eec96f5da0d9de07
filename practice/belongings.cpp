/*
 * Keeps what a player owns: it checks and takes costs, gives goods, refunds and lets stamina grow
 * back. An id in CURRENCIES leads to a number in the player; otherwise heroes go to account.pets,
 * looks to addLook, and the rest to stacks in account.packs. Changes to units gather in a bundle,
 * which several calls may share by passing it on. pay relies on require having found enough, and
 * for a person require, pay and give leave what he owns as it is.
 */
#include "base/text.h"
#include "messages/pet.h"
#include "practice/looks.h"
#include "practice/realm.h"

namespace zizod::practice {
namespace {

// The pointer to a member lets one code path read and change any purse. An id without an entry in
// the table below is treated as goods.
struct Currency {
    int id;
    int32_t ZizodPlayerDto::*purse;
    int errorCode;
};

constexpr Currency CURRENCIES[] = {
    {ZizodItemDto::VirtualItem_Money, &ZizodPlayerDto::money, Errors::MONEY_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_Point, &ZizodPlayerDto::point, Errors::POINT_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_Prestige, &ZizodPlayerDto::prestige, Errors::PRESTIGE_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_ArenaPoint, &ZizodPlayerDto::arenaPoint, Errors::ARENA_POINT_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_FriendPoint, &ZizodPlayerDto::friendPoint, Errors::FRIEND_POINT_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_Exp, &ZizodPlayerDto::exp, Errors::NEGATIVE_ERROR},
    {ZizodItemDto::VirtualItem_Strength, &ZizodPlayerDto::strength, Errors::STRENGTH_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_Score, &ZizodPlayerDto::score, Errors::SCORE_NOT_ENOUGH},
    {ZizodItemDto::VirtualItem_Contribute, &ZizodPlayerDto::contribute, Errors::CONTRIBUTE_NOT_ENOUGH},
};

const Currency* currency(int staticId) {
    const auto found = std::ranges::find(CURRENCIES, staticId, &Currency::id);
    return found == std::end(CURRENCIES) ? nullptr : found;
}

// Added as double, because an int32_t sum could overflow: 2147483647 + 1 is exact there.
void add(int32_t& amount, int32_t more) { amount = toWhole(double(amount) + more); }

Ref<PetOrItemDto> orEmpty(Ref<PetOrItemDto> bundle) {
    if (bundle) return bundle;
    bundle = make<PetOrItemDto>();
    bundle->addPackUnit.clear();
    bundle->backpackChange = make<BackpackChangeDto>();
    bundle->backpackChange->modifyPacks.clear();
    bundle->backpackChange->deletePacks.clear();
    return bundle;
}

void noteChange(PetOrItemDto& bundle, const Ref<PackUnitDto>& unit) {
    // Erased first, so that a unit changed twice is listed once. With no pieces left it moves to
    // deletePacks.
    std::erase(bundle.backpackChange->modifyPacks, unit);
    if (unit->count > 0) return bundle.backpackChange->modifyPacks.push_back(unit);
    bundle.backpackChange->deletePacks.push_back(unit->packId);
}

Ref<PackUnitDto> newUnit(Visit& visit, int staticId, int count) {
    const auto unit = visit.world.unit(staticId, count);
    unit->packId = visit.newKey("u");
    return unit;
}

/// 0 is no limit.
int mostInAStack(const PackUnitDto& unit) {
    const auto stack = dynamic_cast<const ZizodPackItemDto*>(&unit);
    const int most = stack ? stack->item->maxOverlay : dynamic_cast<const PackRuneDto&>(unit).rune->maxOverlay;
    return most > 0 ? most : INT32_MAX;
}

/// The stacks with fewest pieces first.
Units stacksOf(const Account& account, int staticId) {
    // A list of its own, so callers may change account.packs while they go through it.
    Units stacks;
    std::ranges::copy_if(account.packs, std::back_inserter(stacks),
                         [=](auto& unit) { return unit->staticId == staticId; });
    std::ranges::stable_sort(stacks, {}, &PackUnitDto::count);
    return stacks;
}

/// Fills his stacks, then begins new ones. Without a place for another, the last takes all the rest: nothing that he is
/// given is lost.
void addToStacks(Visit& visit, const PackUnitDto& unit, PetOrItemDto& bundle) {
    Account& account = visit.account();
    int left = unit.count;
    const auto put = [&](const Ref<PackUnitDto>& stack, int most) {
        const int taken = std::min(left, most);
        if (taken <= 0) return;
        add(stack->count, taken);
        left -= taken;
        noteChange(bundle, stack);
    };
    // With 99 to a stack, stacks of 50 and 90, and 100 more pieces, the first takes 49, the second
    // 9, and a new one the last 42. A stack already over its limit has negative room, which put
    // ignores.
    const Units stacks = stacksOf(account, unit.staticId);
    for (const auto& stack : stacks) put(stack, mostInAStack(*stack) - stack->count);
    auto last = stacks.empty() ? nullptr : stacks.back();
    // Without any stack the first is begun even when there is no place, so last is set before the
    // rest goes onto it.
    while (left > 0 && (!last || std::ssize(account.packs) < account.capacity)) {
        last = account.packs.emplace_back(newUnit(visit, unit.staticId, 0));
        put(last, mostInAStack(*last));
    }
    put(last, left);
}

/// From the smallest stacks first, so that places become free. He has so many.
void takeFromStacks(Account& account, int staticId, int count, PetOrItemDto& bundle) {
    // For 5 pieces from stacks of 3 and 20, the first is emptied and removed, and the second keeps
    // 18. The loop just ends when the stacks do, so require must have run first.
    for (const auto& stack : stacksOf(account, staticId)) {
        const int taken = std::min(count, stack->count);
        if (taken == 0) return;
        count -= taken;
        stack->count -= taken;
        if (stack->count == 0) std::erase(account.packs, stack);
        noteChange(bundle, stack);
    }
}

/// Another one of a hero whom he has comes as fragments.
void addHero(Visit& visit, const PetDto& hero, PetOrItemDto& bundle) {
    Account& account = visit.account();
    // give calls this once for each of hero->count, so two of a new hero become one hero and one
    // lot of fragments.
    if (std::ranges::count(account.pets, hero.staticId, &PetDto::staticId)) {
        const auto fragments = bundle.addPackUnit.emplace_back(hero.scrapGet.at(0));
        return addToStacks(visit, *fragments, bundle);
    }
    bundle.addPackUnit.push_back(visit.world.unit(hero.staticId, 1));
    const auto own = account.pets.emplace_back(as<PetDto>(newUnit(visit, hero.staticId, 1)));
    own->uniqueId = own->packId;
    noteChange(bundle, own);
}

/// One that is only lent doesn't take the place of his own.
void addLook(Visit& visit, const Ref<PackRoleDto>& look, PetOrItemDto& bundle) {
    if (ownsForGood(visit, look->staticId)) return;
    addLook(visit, look->staticId, look->time);
    noteChange(bundle, look);
}

void raiseLevel(ZizodPlayerDto& player) {
    const auto& levels = World::get().tables().grades;
    // grade counts from 1, so levels[grade] is the next level. With 270 exp and a maxExp of 100,
    // then 150, he rises twice and has 20 left towards the level after.
    while (player.exp >= player.maxExp && player.grade >= 1 && player.grade < std::ssize(levels)) {
        const auto &left = *levels[player.grade - 1], &reached = *levels[player.grade];
        player.exp -= player.maxExp;
        player.grade = reached.id;
        player.maxExp = reached.updateExp;
        player.maxPetCount = reached.maxPetCount;
        // Only the difference is added, so that a bonus stays: 130 becomes 135 where the table
        // goes from 100 to 105.
        player.maxStrength += reached.maxStrength - left.maxStrength;
    }
    player.exp = std::min(player.exp, player.maxExp);
}

} // namespace

Costs costsOf(const Units& units) {
    Costs costs;
    for (const auto& unit : units) costs.push_back({unit->staticId, unit->count});
    return costs;
}

int Visit::owned(int staticId) const {
    if (const Currency* money = currency(staticId)) return player().*money->purse;
    double sum = 0;
    for (const auto& stack : account().packs)
        if (stack->staticId == staticId) sum += stack->count;
    return toWhole(sum);
}

void Visit::require(const Costs& costs) const {
    if (isPerson()) return;
    std::map<int, int64_t> sums;
    for (const auto [staticId, count] : costs) {
        // The sums count an id listed twice together: 60 and 60 against 100 owned fail at the
        // second. A negative count is refused too, since pay would turn it into a gift.
        if (count >= 0 && (sums[staticId] += count) <= owned(staticId)) continue;
        const Currency* money = currency(staticId);
        const auto unit = world.unit(staticId, 1);
        throw Refusal(money ? money->errorCode : Errors::ZIZOD_ITEM_NOT_ENOUGH, (unit ? unit->name : "物品") + "不足");
    }
}

Ref<PetOrItemDto> Visit::pay(const Costs& costs, Ref<PetOrItemDto> bundle) {
    // Before anything is taken, so a refusal leaves all as it was.
    require(costs);
    bundle = orEmpty(bundle);
    if (isPerson()) return bundle;
    for (const auto [staticId, count] : costs) {
        if (const Currency* money = currency(staticId))
            player().*money->purse -= count;
        else
            takeFromStacks(account(), staticId, count, *bundle);
    }
    return bundle;
}

Ref<PetOrItemDto> Visit::pay(int staticId, int count, Ref<PetOrItemDto> bundle) {
    return pay(Costs{{staticId, count}}, std::move(bundle));
}

Ref<PetOrItemDto> Visit::give(const Units& units, Ref<PetOrItemDto> bundle) {
    bundle = orEmpty(bundle);
    if (isPerson()) return bundle;
    for (const auto& offered : units) {
        if (offered->count <= 0) continue;
        if (const auto hero = as<PetDto>(offered)) {
            for (int i = 0; i < hero->count; ++i) addHero(*this, *hero, *bundle);
            continue;
        }
        const auto unit = bundle->addPackUnit.emplace_back(inHisGender(*this, offered));
        if (const Currency* money = currency(unit->staticId))
            add(player().*money->purse, unit->count);
        else if (const auto look = as<PackRoleDto>(unit))
            addLook(*this, look, *bundle);
        else
            addToStacks(*this, *unit, *bundle);
        if (unit->staticId == GOLD) happened(Event::gold, unit->count);
    }
    // Once, after all units, because experience comes in as one of the currencies.
    raiseLevel(player());
    return bundle;
}

Ref<PetOrItemDto> Visit::give(int staticId, int count, Ref<PetOrItemDto> bundle) {
    const auto unit = world.unit(staticId, count);
    if (!unit) throw std::runtime_error("the world has nothing with the id " + std::to_string(staticId));
    return give(Units{unit}, std::move(bundle));
}

void Visit::refund(Cost paid) {
    // Goods are passed over: only currencies come back.
    if (const Currency* money = currency(paid.staticId)) add(player().*money->purse, paid.count);
}

void Visit::growStamina() {
    ZizodPlayerDto& me = player();
    const int64_t now = me.serverTime = realm.clock.now(), period = 60 * config().RECOVER_STRENGTH_TIME;
    double& last = account().lastRecovery;
    // Whole periods only, and none if the clock went back. With a period of 300 s and 700 s gone,
    // 2 are counted, last moves on by 600, and the next is due in 200 s.
    const int64_t periods = std::max(0.0, now - last) / period;
    last += periods * period;
    // Strength above the maximum is left alone, not cut down.
    if (me.strength < me.maxStrength)
        me.strength = std::min<int64_t>(me.maxStrength, me.strength + periods * config().RECOVER_STRENGTH_POINT);
    const bool full = me.strength >= me.maxStrength;
    // While he is full no time is saved up: the wait counts from the last call that found him
    // full.
    if (full || last > now) last = now;
    me.recoverStrengthTime = full ? 0 : 1000 * (last + period - now);
}

} // namespace zizod::practice
