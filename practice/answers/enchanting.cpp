/*
 * Enchants the gear that a hero wears by feeding it items from the pack. The request is checked in
 * full, then the materials are paid, and only then does their experience go into the gear, which
 * may rise several levels at once. The reply carries the gear together with the changes to hero
 * and pack.
 */
#include "rules/enchanting.h"
#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/hero_numbers.h"
#include "rules/gate_level.h"

namespace zizod::practice {
namespace {

// Each number beside its value at the next level. addExperience walks this table, so a number that
// is missing here wouldn't grow.
constexpr std::pair<int32_t RuneDto::*, int32_t RuneDto::*> NOW_AND_NEXT[] = {
    {&RuneDto::attack, &RuneDto::nextAttack},         {&RuneDto::hp, &RuneDto::nextHp},
    {&RuneDto::armor, &RuneDto::nextArmor},           {&RuneDto::backHp, &RuneDto::nextBackHp},
    {&RuneDto::critAttack, &RuneDto::nextCritAttack}, {&RuneDto::critHurt, &RuneDto::nextCritHurt},
    {&RuneDto::critDefend, &RuneDto::nextCritDefend}};

// What is to be paid and the experience that it brings, gathered before anything is taken.
struct Materials {
    Costs costs;
    double experience = 0;
};

/// `chosen` has a count under the pack id of each stack.
Materials materialsOf(const Visit& visit, const Value& chosen) {
    Materials materials;
    const auto& packs = visit.account().packs;
    for (const auto& [packId, count] : chosen.members()) {
        const auto stack = std::ranges::find(packs, packId, &PackUnitDto::packId);
        // A stack that doesn't exist and one that is too small get the same refusal. This also has
        // to come first, as the next check reads the stack.
        if (stack == packs.end() || count.whole() > (*stack)->count)
            throw Refusal(Errors::RUNE_UPGRADE_ITME_NOT_ENOUGH, "附魔材料不足");
        if (count.whole() < 1 || runeExperience(*stack) <= 0)
            throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "该物品不能用于附魔");
        materials.costs.push_back({(*stack)->staticId, count.whole()});
        // Each item counts with its own experience: 3 of 10 and 2 of 50 make 130.
        materials.experience += double(count.whole()) * runeExperience(*stack);
    }
    if (materials.costs.empty()) throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "请添加附魔材料");
    return materials;
}

// Returns the slot and not a copy, so what enchant changes in it changes the hero's own gear.
Ref<PackRuneDto> wornGear(const PetDto& hero, const std::string& uniqueId) {
    for (const auto& slot : hero.quality->needRune)
        if (isWorn(slot) && slot->rune->uniqueId == uniqueId) return slot;
    throw Refusal(Errors::RUNE_NOT_EXIST, "英雄没有穿戴该装备");
}

/// Level n costs n times what the first costs, and adds as much as the first.
void addExperience(RuneDto& gear, const RuneDto& plain, double experience) {
    gear.exp = toWhole(gear.exp + experience);
    // With a first cost of 100, gear at level 0 that holds 350 pays 100, then 200, and stays at
    // level 2 with 50 towards the 300 of level 3.
    while (gear.grade < gear.maxGrade && gear.exp >= gear.updateExp) {
        gear.exp -= gear.updateExp;
        gear.updateExp = (++gear.grade + 1) * plain.updateExp;
        for (const auto& [now, next] : NOW_AND_NEXT) {
            // The next value must move to now before it grows. The step is the difference in the
            // plain gear: with 10 now and 12 next, each level adds 2.
            gear.*now = gear.*next;
            gear.*next += plain.*next - plain.*now;
        }
    }
    // Nothing is saved up beyond the highest level, so experience left over there is lost.
    if (gear.grade == gear.maxGrade) gear.exp = 0;
}

Ref<UpgradeRuneDto> enchant(Visit& visit, const std::string& heroId, const std::string& gearId, const Value& chosen) {
    requireLevel(visit, visit.config().*GateLevel::enchanting, "{0}级开启");
    const auto hero = ownHero(visit, heroId);
    const auto gear = wornGear(*hero, gearId);
    if (gear->rune->grade >= gear->rune->maxGrade) throw Refusal(Errors::RUNE_GRADE_IS_MAX, "装备已达最高附魔等级");
    const Materials materials = materialsOf(visit, chosen);
    const auto paid = visit.pay(materials.costs);
    // The plain gear is made afresh from the world's data. The worn one can't serve as the
    // measure, since its costs and numbers have already grown.
    addExperience(*gear->rune, *as<PackRuneDto>(visit.world.unit(gear->staticId, 1))->rune, materials.experience);
    visit.happened(Event::enchant);

    const auto reply = make<UpgradeRuneDto>();
    reply->runeDto = gear;
    reply->petOrItemDto = heroChanged(visit, hero, paid);
    return reply;
}

const Feature enchantingAnswers("enchanting", [](Answers& answers) { answers.on(PetAction::upgradeRune, enchant); });

} // namespace
} // namespace zizod::practice
