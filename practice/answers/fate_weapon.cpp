/*
 * Fosters a hero's fate weapon in two steps. A fostering rolls a change for each number and stores
 * it as pending; the player then keeps it, which adds it to the values, or cancels it. `cacheing`
 * marks an unsettled result and blocks the next fostering until it is settled. When keeping brings
 * all numbers to their caps, `max` is set, which ends fostering at this rank and opens the way to
 * the next one. A new day renews the free tries.
 */
#include "rules/fate_weapon.h"
#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/hero_numbers.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

using Way = StaticFateWeaponFoster;

/// What one fostering adds at least and at most, such as "-4,8", for each of `FATE_NUMBERS`.
constexpr std::string Way::*RANGES[] = {&Way::attack, &Way::hp,      &Way::armor,
                                        &Way::backHp, &Way::critDef, &Way::critHurt};
// The two tables are matched by index. This checks their length only, so a change of order in one
// must be made in the other as well.
static_assert(std::size(RANGES) == std::size(FATE_NUMBERS));

void forgetResult(FateWeaponDto& weapon) {
    weapon.cacheing = false;
    for (const FateNumber& number : FATE_NUMBERS) {
        weapon.*number.pending = 0;
        // Some numbers have no multiple. Their member pointer is null and mustn't be followed.
        if (number.multiple) weapon.*number.multiple = 0;
    }
}

// Each chance is rolled by itself and the highest power that hits counts: if 2 and 5 both hit, the
// result is 5. Without a hit it is 1.
int luckyMultiple(Chance& chance, const Way& way) {
    int best = 1;
    for (const Value& luck : way.critList)
        if (chance.percent(luck[Way::CritObj_odds].number())) best = std::max(best, luck[Way::CritObj_power].whole());
    return best;
}

void fosterNumber(Chance& chance, FateWeaponDto& weapon, const Way& way, size_t id, int times) {
    const FateNumber& number = FATE_NUMBERS[id];
    const auto range = wholeNumbers(way.*RANGES[id], ',');
    int sum = 0;
    for (int i = 0; i < times; ++i) {
        const int gain = chance.between(range.at(0), range.at(1));
        // Only gains are multiplied. A roll of 6 with a multiple of 2 adds 12, while a roll of -4
        // stays -4.
        const int multiple = gain > 0 && number.multiple ? luckyMultiple(chance, way) : 1;
        if (number.multiple) weapon.*number.multiple = std::max(weapon.*number.multiple, multiple);
        sum += gain * multiple;
    }
    // What was gained under a higher cap stays; where there is no cap any more, no result shows what it would cost.
    const int value = weapon.*number.value, cap = weapon.*number.cap;
    // With value 95 and cap 100, a sum of 12 becomes 5; with value 3, a sum of -8 becomes -3. If
    // the value is above the cap, the inner maximum makes the upper bound 0, which also keeps the
    // bounds in the order that `clamp` requires.
    weapon.*number.pending = cap > 0 ? std::clamp(sum, -value, std::max(cap - value, 0)) : 0;
}

Costs costsOfCharges(std::string_view list, int times = 1) {
    Costs costs;
    for (const Charge& charge : fateCosts(list)) costs.push_back({charge.staticId, charge.count * times});
    return costs;
}

Ref<PetDto> armedHero(const Visit& visit, const std::string& heroId) {
    requireLevel(visit, visit.config().*GateLevel::fateWeapon, "召唤师{0}级开放");
    const auto hero = ownHero(visit, heroId);
    if (!hero->fateWeapon) throw Refusal(Errors::FATE_WEAPON_NON, "英雄没有命器");
    return hero;
}

Ref<Way> wayOf(const Visit& visit, int id) {
    return findOrRefuse(visit.world.tables().fateWeaponFoster, id, &Way::id,
                        {Errors::PARAM_IS_NULL_OR_ERROR, "参数错误"});
}

// Cancelling and keeping may come twice, when an answer was lost: what is settled already stays as it is.
Ref<PetOrItemDto> fosterWeapon(Visit& visit, const std::string& heroId, int wayId, int times, int cancel) {
    const auto hero = armedHero(visit, heroId);
    FateWeaponDto& weapon = *hero->fateWeapon;
    // Cancelling comes before the way and the number of times are looked at, so neither needs to
    // be valid for it.
    if (cancel != 0) {
        forgetResult(weapon);
        return heroChanged(visit, hero);
    }
    const auto way = wayOf(visit, wayId);
    if (times != 1 && times != 10) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "参数错误");
    if (weapon.cacheing) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "请先保存或取消上次培养的结果");
    if (weapon.max) throw Refusal(Errors::FATE_WEAPON_MAX, "命器需要进阶后才能继续培养");

    int32_t& freeTries = visit.player().petFateWeaponFreeCount;
    const int free = std::min(freeTries, times);
    // Free tries go first: 10 times with 3 free are paid as 7, and with enough free tries each
    // cost has a count of 0. They are taken off only after the payment, so that a refusal there
    // leaves them untouched.
    const auto paid = visit.pay(costsOfCharges(way->fosterPay, times - free));
    freeTries -= free;
    for (size_t id = 0; id < std::size(FATE_NUMBERS); ++id) fosterNumber(visit.realm.chance, weapon, *way, id, times);
    weapon.cacheing = true;
    return heroChanged(visit, hero, paid);
}

Ref<PetDto> keepResult(Visit& visit, const std::string& heroId) {
    const auto hero = armedHero(visit, heroId);
    FateWeaponDto& weapon = *hero->fateWeapon;
    if (!weapon.cacheing) return hero;
    for (const FateNumber& number : FATE_NUMBERS) weapon.*number.value += weapon.*number.pending;
    forgetResult(weapon);
    // Worked out after the pending changes are added. A number whose cap is 0 counts as full, so
    // it doesn't hold up the next rank.
    weapon.max = std::ranges::all_of(
        FATE_NUMBERS, [&](const FateNumber& number) { return weapon.*number.value >= weapon.*number.cap; });
    reckon(*hero);
    return hero;
}

/// The weapon of the next rank, with all that this one has gained; none after the last.
Ref<FateWeaponDto> nextRank(const World& world, const FateWeaponDto& weapon) {
    const auto& ranks = world["growth"]["fateWeapon"].items();
    auto rank = std::ranges::find(ranks, weapon.name, [](auto& row) { return row["name"].text(); });
    // Empty both for a name that isn't in the table and for the last rank. The second test also
    // steps on to the next row.
    if (rank == ranks.end() || ++rank == ranks.end()) return {};
    const auto next = world.record<FateWeaponDto>(*rank);
    for (const FateNumber& number : FATE_NUMBERS) next.get()->*number.value = weapon.*number.value;
    return next;
}

Ref<PetDto> raiseRank(Visit& visit, const std::string& heroId) {
    const auto hero = armedHero(visit, heroId);
    const FateWeaponDto& weapon = *hero->fateWeapon;
    if (!weapon.max) throw Refusal(Errors::FATE_UP_RANK_FAIL_1, "命器尚未培养至上限");
    const auto next = nextRank(visit.world, weapon);
    if (!next) throw Refusal(Errors::FATE_WEAPON_MAX, "命器已达最高阶");
    if (hero->grade < weapon.lvLimit) throw Refusal(Errors::FATE_UP_RANK_FAIL_2, "英雄等级不足");
    visit.pay(costsOfCharges(weapon.stuff));
    // `weapon` refers to the old weapon, which may be gone after this line, so everything needed
    // from it is read above.
    hero->fateWeapon = next;
    reckon(*hero);
    return hero;
}

void renewFreeTries(Visit& visit) {
    // Set and not added, so unused tries don't pile up from day to day.
    visit.player().petFateWeaponFreeCount = visit.world["newplayer"]["player"]["petFateWeaponFreeCount"].whole();
}

const Feature fateWeaponAnswers("fate weapon", [](Answers& answers) {
    answers.on(PetAction::fosterFateWeapon, fosterWeapon);
    answers.on(PetAction::saveFosterFateWeapon, keepResult);
    answers.on(PetAction::upFateWeaponRank, raiseRank);
    answers.when(Visit::newDay, renewFreeTries);
});

} // namespace
} // namespace zizod::practice
