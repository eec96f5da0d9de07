/*
 * Carries out active skills: a skill's logic picks a function from a table, which checks its
 * target, then puts effects on a side or wipes them, and returns a result that is wrapped for the
 * client with the caster's power and valid skills. A cast by a hero's own choice passes further
 * checks first and pays afterwards; one on order has neither those checks nor a price. Echoes and
 * raised hands leave just an effect here, which attack.cpp reads when lines score.
 */
#include "practice/battle/active_skills.h"

#include "messages/pet.h"
#include "messages/skill_result.h"
#include "practice/battle/casting.h"
#include "rules/battle_members.h"

#include <algorithm>

namespace zizod::practice {
namespace {

// For skills that do nothing beyond putting their own effect; `Result` decides which class the
// client is told.
template<class Result> Ref<SkillResult> bless(const Casting& now) {
    now.side.put(ownEffect(now.skill));
    return resultOf<Result>(*now.skill);
}

Ref<SkillResult> empower(const Casting& now) {
    // Asked before bless() puts the effect, or the look-up would find the one just put.
    now.expect(!now.side.find(Logic::empower), Errors::CAN_NOT_OVERLAY);
    return bless<SkillResult_200>(now);
}

Ref<SkillResult> shield(const Casting& now) {
    Effect effect = ownEffect(now.skill);
    // The skill gives a share of the maximum life, the effect holds points: 0.2 of 5000 becomes
    // 1000.
    effect.value *= now.side.member->maxHp;
    now.side.put(effect);
    return resultOf<SkillResult_201>(*now.skill);
}

/// The skill's `p1` chooses between the leader's effects and the heroes'.
template<class Result>
Ref<SkillResult> wipe(const Casting& now, Side& carrier, int32_t buffType, int32_t noneOnLeader, int32_t noneOnHeroes) {
    const bool ofLeader = now.skill->p1 == 0;
    // Effects on cards stay, whatever their buff type. Erasing can precede the check because that
    // fails just when nothing was erased.
    const size_t wiped = std::erase_if(carrier.effects, [&](const Effect& effect) {
        return !effect.onCards && effect.skill->buffType == buffType && (effect.hero == LEADER) == ofLeader;
    });
    now.expect(wiped > 0, ofLeader ? noneOnLeader : noneOnHeroes);
    const auto result = resultOf<Result>(*now.skill);
    result->targetType = now.skill->p1;
    return result;
}

Ref<SkillResult> cleanse(const Casting& now) {
    return wipe<SkillResult_205>(now, now.side, SkillDto::BuffType_Debuff, Errors::NO_DEBUFF_ROLE,
                                 Errors::NO_DEBUFF_HERO);
}

Ref<SkillResult> dispel(const Casting& now) {
    return wipe<SkillResult_206>(now, now.enemy, SkillDto::BuffType_Buff, Errors::NO_BUFF_ROLE, Errors::NO_BUFF_HERO);
}

Ref<SkillResult> curseCamp(const Casting& now) {
    const auto result = resultOf<SkillResult_208>(*now.skill);
    result->petIds.clear();
    // The ids are gathered and checked before the first effect is put, so a refusal changes
    // nothing. A `p3` of 0 takes every enemy hero, another value those of that temple.
    for (const auto& hero : now.enemy.heroes())
        if (now.skill->p3 == 0 || hero->temple == now.skill->p3) result->petIds.push_back(hero->uniqueId);
    now.expect(!result->petIds.empty(), Errors::NO_TEMPLE_HERO);
    for (const auto& id : result->petIds) now.enemy.put(hostileEffect(now.skill, id));
    return result;
}

Ref<SkillResult> seal(const Casting& now) {
    const auto result = resultOf<SkillResult_209>(*now.skill);
    result->petId = now.target(SkillTarget::SEALED_HERO);
    // Without a choice it is the enemy's first hero; castOnOrder() has no SEALED_HERO among its
    // targets.
    if (result->petId.empty()) result->petId = now.enemy.firstHero().uniqueId;
    require(bool(findUnit(*now.enemy.member, result->petId)), Errors::BATTLE_HERO_NOT_FOUND);
    now.enemy.put(hostileEffect(now.skill, result->petId));
    return result;
}

template<class Result> Ref<SkillResult> echo(const Casting& now, const Hero& model) {
    Ref<SkillDto> best;
    // Among cloneable skills of equal `aiPriority` the earlier one stays: 3, 5, 5 gives the
    // second.
    for (const auto& own : model.skills)
        if (own->skill->cloneable && (!best || own->skill->aiPriority > best->aiPriority)) best = own->skill;
    now.expect(bool(best), Errors::SKILL_NOT_FOUND);
    // The effect belongs to the caster even if the model is another hero. furtherSkills() in
    // attack.cpp compares `hero` with the one who strikes, fires `echo` and removes the effect.
    now.side.put({.skill = now.skill, .hero = now.hero.uniqueId, .echo = best});
    return resultOf<Result>(*now.skill);
}

Ref<SkillResult> repeat(const Casting& now) { return echo<SkillResult_210>(now, now.hero); }

Ref<SkillResult> copy(const Casting& now) {
    const std::string id = now.target(SkillTarget::COPIED_HERO);
    auto model = findUnit(*now.side.member, id);
    if (!model) model = findUnit(*now.enemy.member, id);
    require(bool(model), Errors::BATTLE_HERO_NOT_FOUND);
    return echo<SkillResult_211>(now, *model);
}

Ref<SkillResult> raiseHand(const Casting& now) {
    // The effect needs no value of its own: leastType() in attack.cpp reads `p1` from its skill.
    now.side.put({.skill = now.skill});
    const auto result = resultOf<SkillResult_212>(*now.skill);
    result->modelType = now.skill->p1;
    return result;
}

const ActiveSkills EFFECT_SKILLS{
    {Logic::empower, empower},
    {Logic::shield, shield},
    {Logic::guard, bless<SkillResult_203>},
    {Logic::focus, bless<SkillResult_204>},
    {Logic::cleanse, cleanse},
    {Logic::dispel, dispel},
    {Logic::curseCamp, curseCamp},
    {Logic::seal, seal},
    {Logic::repeat, repeat},
    {Logic::copy, copy},
    {Logic::raiseHand, raiseHand},
};

Ref<SkillResult> carryOut(const Casting& now) {
    const Logic logic = logicOf(*now.skill);
    // A logic that isn't in the table above is looked for among the card skills, and refused if it
    // is in neither.
    const ActiveSkills& skills = EFFECT_SKILLS.contains(logic) ? EFFECT_SKILLS : cardSkills();
    require(skills.contains(logic), Errors::SKILL_LOGIC_NOT_FOUND);
    return skills.at(logic)(now);
}

// Reads power and valid skills at the moment of the call, so it has to come after whatever the
// cast changes.
Ref<ActiveSkillResult2> told(const Casting& now, Ref<SkillResult> result) {
    const auto use = now.fight.used<ActiveSkillResult2>(now.side, now.hero, std::move(result));
    use->currentPower = now.side.member->power;
    use->validSkills = now.side.member->skillStatusResult->validActiveSkills;
    return use;
}

} // namespace

Ref<ActiveSkillResult2> cast(Fight& fight, Side& side, const std::string& heroId, const Targets& targets) {
    const auto hero = findUnit(*side.member, heroId);
    require(bool(hero), Errors::BATTLE_HERO_NOT_FOUND);
    require(side.member->canChangeJoker, Errors::PVP_CANNOT_ACTIVE_SKILL);
    // The hindrance is 0 or the very error to refuse with.
    const int32_t hindrance = side.hindrance(*hero);
    require(hindrance == 0, hindrance);

    const Casting now{fight, side, fight.other(side), *hero, hero->activeSkill, targets, false};
    const auto result = carryOut(now);
    // Paid after carryOut(), which may still refuse. Refund and price go in as one sum: 20 back on
    // a price of 100 is a change of -80.
    side.gainEnergy(side.passiveEnergy(PetDto::PassiveType_SkillBackPower) - hero->activeSkillPower);
    side.resting[heroId] = hero->activeSkill->colddown;
    return told(now, result);
}

Ref<ActiveSkillResult2> castOnOrder(Fight& fight, Side& side, const Ref<SkillDto>& skill) {
    // Nobody chooses here, so there is a fixed choice for each of these kinds of target. The side
    // must have a hero, as the last one serves as the model for a copy.
    const Targets targets{{SkillTarget::LOCKED_CARDS, "0;1"},
                          {SkillTarget::HAND_CARD, "0"},
                          {SkillTarget::CARD_ROW, "3"},
                          {SkillTarget::CARD_PLACE, "12"},
                          {SkillTarget::OWN_CARDS, "0;1"},
                          {SkillTarget::OTHER_CARDS, "2;3"},
                          {SkillTarget::EXCHANGES, "1|0|3|12;2|3|1|1"},
                          {SkillTarget::COPIED_HERO, side.heroes().back()->uniqueId}};
    const Casting now{fight, side, fight.other(side), side.firstHero(), skill, targets, true};
    return told(now, carryOut(now));
}

Ref<ActiveSkillResult2> seenFromOpposite(const Ref<ActiveSkillResult2>& cast) {
    // Only the free exchange names hands from the viewer.
    if (!as<SkillResult_220>(cast->skillResult)) return cast;
    // Turns a copy, since the caster's own client needs the hands named from his side.
    const auto turned = copyOf(cast);
    // A group alternates place code and position, hence the step of 2: own hand, 2, table, 5
    // becomes other hand, 2, table, 5.
    for (auto& group : as<SkillResult_220>(turned->skillResult)->changeGroups)
        for (size_t at = 0; at < group.size(); at += 2)
            if (group[at] != PlaceCode::table)
                group[at] = group[at] == PlaceCode::ownHand ? PlaceCode::otherHand : PlaceCode::ownHand;
    return turned;
}

} // namespace zizod::practice
