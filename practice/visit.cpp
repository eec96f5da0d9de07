#include "practice/visit.h"

#include "base/text.h"
#include "platform/loop.h"

#include <ctime>

namespace zizod::practice {
namespace {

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
    std::erase(bundle.backpackChange->modifyPacks, unit);
    if (unit->count > 0) return bundle.backpackChange->modifyPacks.push_back(unit);
    bundle.backpackChange->deletePacks.push_back(unit->packId);
}

template<class Unit> Ref<Unit> held(const Many<Ref<Unit>>& units, int staticId) {
    const auto found = std::ranges::find(units, staticId, &Unit::staticId);
    return found == units.end() ? nullptr : *found;
}

Ref<PackUnitDto> newUnit(Account& account, int staticId, int count) {
    const auto unit = World::get().unit(staticId, count);
    unit->packId = account.player->id + "-u" + std::to_string(++account.keysMade);
    return unit;
}

Ref<PackUnitDto> addToStack(Account& account, const PackUnitDto& unit) {
    auto stack = held(account.packs, unit.staticId);
    if (!stack) stack = account.packs.emplace_back(newUnit(account, unit.staticId, 0));
    add(stack->count, unit.count);
    return stack;
}

Ref<PackUnitDto> addHero(Account& account, const PetDto& hero) {
    if (held(account.pets, hero.staticId)) return addToStack(account, *hero.scrapGet.at(0));
    const auto own = account.pets.emplace_back(as<PetDto>(newUnit(account, hero.staticId, 1)));
    own->uniqueId = own->packId;
    return own;
}

Ref<PackUnitDto> addLook(Account& account, const Ref<PackRoleDto>& look) {
    auto& owned = account.soul->fashionInfos->items;
    std::erase_if(owned, [&](const Value& one) { return as<FashionInfoDto>(one)->id == look->staticId; });
    const auto info = make<FashionInfoDto>();
    info->id = look->staticId;
    info->time = look->time;
    owned.push_back(info);
    return look;
}

void raiseLevel(ZizodPlayerDto& player) {
    const auto& levels = World::get().tables().grades;
    while (player.exp >= player.maxExp && player.grade >= 1 && player.grade < std::ssize(levels)) {
        const auto &left = *levels[player.grade - 1], &reached = *levels[player.grade];
        player.exp -= player.maxExp;
        player.grade = reached.id;
        player.maxExp = reached.updateExp;
        player.maxPetCount = reached.maxPetCount;
        player.maxStrength += reached.maxStrength - left.maxStrength;
    }
    player.exp = std::min(player.exp, player.maxExp);
}

} // namespace

Account& Visit::account() const {
    if (!loggedIn) throw Refusal(Errors::PLAYER_NOT_EXIST, "请先登录");
    return *loggedIn;
}

GeneralResponse& Visit::keptReply(const std::string& path) const {
    Value& replies = account().replies;
    if (!replies.has(path)) replies.set(path, world.readyReply(path));
    const auto reply = as<GeneralResponse>(replies[path]);
    if (!reply) throw std::logic_error("the world has no reply to " + path);
    return *reply;
}

bool Visit::hasTaken(const std::string& what) const { return std::ranges::count(account().taken, what) > 0; }

Ref<PetOrItemDto> Visit::pay(int staticId, int count, Ref<PetOrItemDto> bundle) const {
    const Currency* money = currency(staticId);
    const auto stack = held(account().packs, staticId);
    int32_t none = 0;
    int32_t& amount = money ? player().*money->purse : stack ? stack->count : none;
    if (count < 0 || count > amount) {
        const auto unit = world.unit(staticId, 1);
        throw Refusal(money ? money->errorCode : Errors::ZIZOD_ITEM_NOT_ENOUGH, (unit ? unit->name : "物品") + "不足");
    }
    amount -= count;
    bundle = orEmpty(bundle);
    if (!stack) return bundle;
    if (stack->count == 0) std::erase(account().packs, stack);
    noteChange(*bundle, stack);
    return bundle;
}

Ref<PetOrItemDto> Visit::give(const std::vector<Ref<PackUnitDto>>& units, Ref<PetOrItemDto> bundle) const {
    bundle = orEmpty(bundle);
    for (const auto& unit : units) {
        bundle->addPackUnit.push_back(unit);
        if (const Currency* money = currency(unit->staticId))
            add(player().*money->purse, unit->count);
        else if (const auto hero = as<PetDto>(unit))
            noteChange(*bundle, addHero(account(), *hero));
        else if (const auto look = as<PackRoleDto>(unit))
            noteChange(*bundle, addLook(account(), look));
        else
            noteChange(*bundle, addToStack(account(), *unit));
    }
    raiseLevel(player());
    return bundle;
}

void Visit::passTime() const {
    ZizodPlayerDto& me = player();
    const int64_t now = Loop::get().date(), period = 60 * config().RECOVER_STRENGTH_TIME;
    if (!sameDay(me.serverTime, now)) me.buyStrengthTimes = 0;
    me.serverTime = now;

    double& last = account().lastRecovery;
    const int64_t periods = std::max(0.0, now - last) / period;
    last += periods * period;
    if (me.strength < me.maxStrength)
        me.strength = std::min<int64_t>(me.maxStrength, me.strength + periods * config().RECOVER_STRENGTH_POINT);
    if (me.strength >= me.maxStrength || last > now) last = now;
    me.recoverStrengthTime = 1000 * (last + period - now);
}

bool sameDay(int64_t one, int64_t other) {
    const auto day = [](std::time_t moment) {
        std::tm local{};
        localtime_r(&moment, &local);
        return std::pair(local.tm_year, local.tm_yday);
    };
    return one == other || day(one) == day(other);
}

} // namespace zizod::practice
