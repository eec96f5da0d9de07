/*
 * Carries out the hand skills of heroes and builds the results that tell of them. fire() finds the
 * function for a skill's logic in HAND_SKILLS and hands it a Firing. From there a skill strikes
 * through strikeWith() and strike(), which end in Fight::hurt(), changes life through healBy(), or
 * leaves an effect on a side for later. A hero's plain blow can travel along as carriedForce; the
 * skills that take it must be the ones carriesBlow() names, or its force is lost or shown wrongly.
 */
#include "practice/battle/hand_skills.h"

#include "messages/skill_result.h"
#include "practice/battle/numbers.h"

#include <algorithm>

namespace zizod::practice {
namespace {

/// More turns than any battle has.
constexpr int32_t TO_THE_END = 99;

// Holds references into the call of fire(), so it must not outlive it.
struct Firing {
    Fight& fight;
    Side &side, &enemy;
    const Hero& hero;
    const Ref<SkillDto>& skill;
    double strength, carriedForce;

    /// What heals or burns by attack goes by the hero's own, whatever lies on him.
    double ofAttack() const { return hero.attack * strength; }
};

double criticalChance(Fight& fight, Side& side, const Hero& hero) {
    const auto& defenders = fight.other(side).lineup->knacks;
    double resistance = 0;
    // The average over the enemy's knacks; with none the loop doesn't run and nothing is divided
    // by zero. Values of 100 and 300 give 200, and a critAttack of 500 then makes a chance of 0.3.
    for (const auto& knack : defenders) resistance += double(knack->critDefend) / defenders.size();
    // The floor applies before the effects are added, so they still count for a hero at the floor;
    // the cap applies to the sum.
    const double own = std::max((side.knackOf(hero).critAttack - resistance) / 1000, numbers::LEAST_CRITICAL_CHANCE);
    return std::min(own + side.sum({Logic::sharpen, Logic::focus}), numbers::MOST_CRITICAL_CHANCE);
}

template<class Result> Ref<Result> strikeWith(const Firing& now, double strength, double carriedForce) {
    const double raw = now.side.attackOf(now.hero) * strength;
    // Half the enemy's average armour comes off: 300 raw against an average of 80 leaves 260. The
    // floor is a share of the raw force, so heavy armour can't turn a blow negative.
    const double force = std::max(raw - now.enemy.average(&Hero::armor) / 2, raw * numbers::LEAST_BLOW);
    // The carried force is added after the armour, which strike() expects to be taken already.
    const Blow blow = strike(now.fight, now.side, now.hero, carriedForce + force);
    const auto result = resultOf<Result>(*now.skill);
    result->attackerId = now.hero.uniqueId;
    result->attackHp = blow.damage;
    result->crit = blow.critical;
    return result;
}

// The result reports the life after healing, not the amount healed.
template<class Result> Ref<SkillResult> healBy(const Firing& now, double amount) {
    now.side.heal(amount);
    const auto result = resultOf<Result>(*now.skill);
    result->currentHp = now.side.life();
    return result;
}

/// The skills that only lay their strength on the own leader.
template<class Result> Ref<SkillResult> blessLeader(const Firing& now) {
    now.side.put(ownEffect(now.skill));
    return resultOf<Result>(*now.skill);
}

/// The same with a value of their own.
template<class Result> Ref<SkillResult> lay(const Firing& now, Side& carrier, double value, std::string hero = LEADER) {
    // The turns are those of ownEffect(), one less than keepTime, whichever side carries the
    // effect.
    Effect effect = ownEffect(now.skill, hero);
    effect.value = value;
    carrier.put(effect);
    return resultOf<Result>(*now.skill);
}

Ref<SkillResult> plainStrike(const Firing& now) {
    return strikeWith<SkillResult_100>(now, now.strength, now.carriedForce);
}

Ref<SkillResult> combined(const Firing& now) {
    const auto result = resultOf<SkillResult_116>(*now.skill);
    result->attackSkillResult = strikeWith<SkillResult_100>(now, now.strength, now.carriedForce);
    // p3 is a chance in percent. No second blow follows when the first has ended the battle.
    result->triggerSecond = !now.fight.isOver() && now.fight.chance.percent(now.skill->p3);
    // Half the strength, and no carried force, which the first blow has used.
    if (result->triggerSecond) result->secondSkillResult = strikeWith<SkillResult_100>(now, now.strength / 2, 0);
    return result;
}

Ref<SkillResult> drain(const Firing& now) {
    const auto result = strikeWith<SkillResult_117>(now, now.strength, now.carriedForce);
    // With p3 at 20, a blow of 250 asks for 50 life.
    result->selfIncreaseLife = now.side.heal(result->attackHp * (now.skill->p3 / 100.0));
    return result;
}

Ref<SkillResult> fury(const Firing& now) {
    const auto result = strikeWith<SkillResult_113>(now, now.strength, 0);
    // The value is the whole rise so far, not one step. It is laid after the blow, which therefore
    // goes without it.
    const double rise = std::min(now.side.sum({Logic::fury}, &now.hero) + numbers::FURY_STEP, numbers::FURY_LIMIT);
    now.side.put({.skill = now.skill, .hero = now.hero.uniqueId, .turns = TO_THE_END, .value = rise});
    return result;
}

// The factor grows as the enemy's life falls: 1 at a full share, 1.75 at a quarter.
Ref<SkillResult> throttle(const Firing& now) {
    return strikeWith<SkillResult_119>(now, now.strength * (2 - now.enemy.lifeShare()), 0);
}

Ref<SkillResult> heal(const Firing& now) { return healBy<SkillResult_101>(now, now.ofAttack() * now.fight.terms.pace); }

// Heals a share of the life lost: with 400 of 1000 left and a strength of 0.3 that is 180. Shares
// of life, unlike heals by attack, don't go by the pace.
Ref<SkillResult> lickWounds(const Firing& now) {
    return healBy<SkillResult_111>(now, (now.side.member->maxHp - now.side.life()) * now.strength);
}

// The effect laid and the life healed have the same amount, a share of the full life.
Ref<SkillResult> sap(const Firing& now) {
    const double amount = now.side.member->maxHp * now.strength;
    now.side.put({.skill = now.skill, .value = amount});
    return healBy<SkillResult_118_1>(now, amount);
}

Ref<SkillResult> cure(const Firing& now) {
    return lay<SkillResult_115_1>(now, now.side, now.ofAttack() * now.fight.terms.pace);
}

// The value is fixed when laid, from the caster's attack and lineup, though the enemy carries it.
Ref<SkillResult> burn(const Firing& now) {
    return lay<SkillResult_102_1>(now, now.enemy, now.ofAttack() * now.side.lineup->strikes);
}

// With 1000 full life and a strength of 0.2 it holds 200 damage, which pastShields() uses up.
Ref<SkillResult> wall(const Firing& now) {
    return lay<SkillResult_105>(now, now.side, now.side.member->maxHp * now.strength);
}

Ref<SkillResult> drum(const Firing& now) { return lay<SkillResult_109>(now, now.side, now.strength * 100); }

// Looked up and laid by hero, so several heroes can gather at once, each with his own value.
Ref<SkillResult> gather(const Firing& now) {
    // Were it to begin anew, a side with many good hands would never burst.
    if (now.side.find(Logic::gather, &now.hero)) return resultOf<SkillResult_112_1>(*now.skill);
    return lay<SkillResult_112_1>(now, now.side, now.ofAttack(), now.hero.uniqueId);
}

// Lays one effect on each hero rather than on the leader, as rally() does for the own side.
Ref<SkillResult> weakenEnemy(const Firing& now) {
    for (const auto& hero : now.enemy.heroes()) now.enemy.put(hostileEffect(now.skill, hero->uniqueId));
    return resultOf<SkillResult_103>(*now.skill);
}

Ref<SkillResult> rally(const Firing& now) {
    for (const auto& hero : now.side.heroes()) now.side.put(ownEffect(now.skill, hero->uniqueId));
    return resultOf<SkillResult_104>(*now.skill);
}

Ref<SkillResult> thorns(const Firing& now) {
    now.side.put(ownEffect(now.skill, now.hero.uniqueId));
    const auto result = resultOf<SkillResult_110_1>(*now.skill);
    result->petIds = {now.hero.uniqueId};
    return result;
}

Ref<SkillResult> chill(const Firing& now) {
    // The first chill lays cold. Another one, while that cold lasts and spared is 0, turns it into
    // a freeze in the same place, so the two never lie side by side. Setting spared then keeps the
    // next chill from freezing again at once.
    Effect* cold = now.enemy.find(Logic::chill);
    if (cold && now.enemy.spared == 0) {
        *cold = {.skill = now.skill, .turns = 1, .freezes = true};
        now.enemy.spared = 1 + numbers::SPARED_TURNS;
        return resultOf<SkillResult_114_3>(*now.skill);
    }
    // A frozen enemy takes no new cold, but the result is the same as if he had.
    if (!now.enemy.isFrozen()) now.enemy.put(hostileEffect(now.skill));
    return resultOf<SkillResult_114_1>(*now.skill);
}

Ref<SkillResult> silence(const Firing& now) {
    now.enemy.put(hostileEffect(now.skill));
    return resultOf<SkillResult_120>(*now.skill);
}

// A logic without a line here makes fire() return empty. A new function that uses carriedForce
// needs its logic in carriesBlow() too.
const std::map<Logic, Ref<SkillResult> (*)(const Firing&)> HAND_SKILLS{
    {Logic::strike, plainStrike},
    {Logic::heal, heal},
    {Logic::burn, burn},
    {Logic::weaken, weakenEnemy},
    {Logic::rally, rally},
    {Logic::wall, wall},
    {Logic::harden, blessLeader<SkillResult_106>},
    {Logic::sharpen, blessLeader<SkillResult_107>},
    {Logic::mirror, blessLeader<SkillResult_108>},
    {Logic::drum, drum},
    {Logic::thorns, thorns},
    {Logic::lickWounds, lickWounds},
    {Logic::gather, gather},
    {Logic::fury, fury},
    {Logic::chill, chill},
    {Logic::cure, cure},
    {Logic::combined, combined},
    {Logic::drain, drain},
    {Logic::sap, sap},
    {Logic::throttle, throttle},
    {Logic::silence, silence},
};

} // namespace

Blow strike(Fight& fight, Side& side, const Hero& hero, double force) {
    if (!fight.terms.luck) return {.damage = fight.hurt(side, force)};
    // percent() takes 0 to 100, while the chance is a share of 1.
    const bool critical = fight.chance.percent(100 * criticalChance(fight, side, hero));
    // A critHurt of 180 makes a factor of 1.8, unless the least factor is higher.
    if (critical) force *= std::max(side.knackOf(hero).critHurt / 100.0, numbers::LEAST_CRITICAL_FACTOR);
    // Drawn from the fight's own chance, after the critical roll; another order would change what
    // a seed yields.
    force *= 1 + std::uniform_real_distribution(-numbers::SPREAD, numbers::SPREAD)(fight.chance);
    return {fight.hurt(side, force), critical};
}

bool carriesBlow(const SkillDto& skill) {
    const Logic logic = logicOf(skill);
    return logic == Logic::strike || logic == Logic::combined || logic == Logic::drain;
}

Ref<SkillResult> fire(Fight& fight, Side& side, const Hero& hero, const Ref<SkillDto>& skill, double carriedForce) {
    const auto found = HAND_SKILLS.find(logicOf(*skill));
    // Returns before the tally, so a skill that does nothing isn't counted as fired.
    if (found == HAND_SKILLS.end()) return nullptr;
    ++side.tally.skillsFired;
    return found->second({fight, side, fight.other(side), hero, skill, strengthOf(*skill), carriedForce});
}

} // namespace zizod::practice
