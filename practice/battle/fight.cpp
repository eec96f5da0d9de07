/*
 * Sets up the two sides of a battle and turns the force of a blow into lost life. The record
 * refers to the same members as the sides, so both must be filled before a blow falls. hurt()
 * scales the damage, lets shields take their part, and names the winner once a life reaches 0;
 * from then on isOver() holds.
 */
#include "practice/battle/fight.h"

#include "base/text.h"
#include "practice/battle/numbers.h"
#include "rules/battle_members.h"

#include <cmath>

namespace zizod::practice {
namespace {

/// Contest heroes stand on both sides, but the client finds a hero by his id alone.
void tellHeroesApart(const BattleMemberDto& first, BattleMemberDto& second) {
    // The hero is copied before his id changes, so other holders of the same object keep the old
    // one. Hero 7 of member B becomes B-7.
    for (auto& hero : second.units) {
        if (!findUnit(first, hero->uniqueId)) continue;
        hero = make<Hero>(*hero);
        hero->uniqueId = second.id + "-" + hero->uniqueId;
    }
}

double heatOf(const Fight& fight) {
    // Battles with a kill round need no heat. Otherwise the exponent stays 0 up to round
    // CALM_ROUNDS, and grows by one with each round after it.
    if (fight.record.antiMember->oneHitKillRound > 0) return 1;
    return std::pow(numbers::HEAT, std::max(0, fight.record.roundIndex - numbers::CALM_ROUNDS));
}

// Uses the shields up in their stored order: 100 damage against 30 and 50 leaves 20, and both stay
// in the list at 0.
double pastShields(Side& side, double damage) {
    for (Effect& effect : side.effects) {
        if (!effect.is(Logic::wall) && !effect.is(Logic::shield)) continue;
        const double held = std::min(effect.value, damage);
        effect.value -= held;
        damage -= held;
    }
    return damage;
}

} // namespace

Fight::Fight(Ref<Lineup> my, Ref<Lineup> anti, Terms terms, uint32_t seed)
    : terms(terms), chance(seed), sides{Side(std::move(my)), Side(std::move(anti))} {
    record.myMember = sides[MY].member;
    record.antiMember = sides[ANTI].member;
    record.roundIndex = 1;
    tellHeroesApart(*record.myMember, *record.antiMember);
}

bool Fight::killsNow(const Side& side) const {
    return side.member->oneHitKillRound > 0 && record.roundIndex >= side.member->oneHitKillRound;
}

int32_t Fight::hurt(Side& striker, double damage) {
    Side& target = other(striker);
    damage = pastShields(target, damage * terms.pace * heatOf(*this) * target.suffers());
    // Comes after the shields, so that they can't save the target.
    if (killsNow(striker)) damage = std::max<double>(damage * numbers::KILL_ROUND_FACTOR, target.life());
    // Even a blow that the shields took whole costs 1.
    int32_t dealt = std::max(1, toWhole(std::round(damage)));
    // A target with 40 life loses 39 at most here.
    if (terms.lesson == Lesson::threeOfAKind && record.roundIndex == 1) dealt = std::min(dealt, target.life() - 1);

    striker.tally.damage += target.lose(dealt);
    striker.tally.bestBlow = std::max(striker.tally.bestBlow, dealt);
    if (target.life() == 0) winner = &striker;
    return dealt;
}

int32_t Fight::rebound(Side& striker, double damage) {
    const int32_t lost = striker.lose(damage, 1);
    other(striker).tally.damage += lost;
    return lost;
}

// A keepTime of 3 leaves 2 turns; 1 and 0 both leave none.
Effect ownEffect(const Ref<SkillDto>& skill, const std::string& hero) {
    return {.skill = skill, .hero = hero, .turns = std::max(0, skill->keepTime - 1), .value = strengthOf(*skill)};
}

Effect hostileEffect(const Ref<SkillDto>& skill, const std::string& hero) {
    return {.skill = skill, .hero = hero, .turns = skill->keepTime, .value = strengthOf(*skill)};
}

} // namespace zizod::practice
