/*
 * Chooses casts and moves for a side that the referee plays. `chooseMove` takes the trials of
 * `BattleAI`, strikes out some at random or lowers their value according to strength, and returns
 * the one with the highest `attackLife`. It lays no card itself; the caller plays the move.
 */
#include "practice/battle/opponent.h"

#include "practice/battle/numbers.h"
#include "rules/battle_utils.h"

#include <algorithm>

namespace zizod::practice {
namespace {

using BattleAI::Trial;

/// The hardest attack that the other side has after this move, as far as its hand can be seen.
int32_t bestAnswer(Fight& fight, const Side& side, const Trial& trial) {
    const BattleMemberDto& other = *fight.other(side).member;
    // A hidden hand can't be searched, so the move is judged as if no answer followed.
    if (other.hiddenZizod) return 0;
    AbstractBattleDto after;
    after.banPoint = fight.record.banPoint;
    after.tablePokers = fight.table();
    after.tablePokers[trial.pos[0]] = side.member->pokers[trial.pos[1]];
    after.tablePokers[trial.pos[2]] = side.member->pokers[trial.pos[3]];
    int32_t best = 0;
    for (const Trial& answer : BattleAI::trials(after, other, fight.terms.weights))
        best = std::max(best, answer.attackLife);
    return best;
}

void overlookBorders(const Cards& table, const Cards& hand, std::vector<Trial>& trials) {
    std::erase_if(trials, [&](const Trial& trial) {
        Cards after = table;
        after[trial.pos[0]] = hand[trial.pos[1]];
        after[trial.pos[2]] = hand[trial.pos[3]];
        return BattleUtils::getEvaluators(after, trial.pos[0], trial.pos[2]).size() > 1;
    });
}

void overlookAllBut(size_t seen, std::vector<Trial>& trials, Chance& chance) {
    while (trials.size() > seen) trials.erase(trials.begin() + chance.between(0, trials.size() - 1));
}

} // namespace

Strength strengthOf(const Side& side) {
    // Levels outside the range are pulled to its nearest end, so `autoPlay` never comes from here;
    // a caller must ask for it.
    return Strength(std::clamp(side.member->aiLevel, BattleMemberDto::AILevel_Low, BattleMemberDto::AILevel_High));
}

std::optional<BattleSkillAI::Choice> chooseCast(Fight& fight, Side& side, Strength strength) {
    if (strength == Strength::weak) return std::nullopt;
    for (Side& each : fight.sides) each.updateStatus();
    auto choice = BattleSkillAI::skillAI(fight.record, *side.member, side.member->skillStatusResult->validActiveSkills);
    // The coin is tossed once for each possible cast, and a refusal looks like having nothing to
    // cast, which ends a loop such as `castAll`.
    if (choice && strength == Strength::fair && fight.chance.percent(50)) return std::nullopt;
    return choice;
}

Move chooseMove(Fight& fight, const Side& side, Strength strength) {
    if (side.isFrozen()) return {Move::wait};
    auto trials = BattleAI::trials(fight.record, *side.member, fight.terms.weights);
    if (side.lineup->overlooksBorders) overlookBorders(fight.table(), side.member->pokers, trials);
    if (trials.empty()) return {Move::pass};

    if (strength == Strength::weak) overlookAllBut(2, trials, fight.chance);
    if (strength == Strength::fair) overlookAllBut(4, trials, fight.chance);
    // A blow of 1000 that allows an answer of 1500 counts 1000 - 0.6 * 1500 = 100, so one of 800
    // that allows 500, worth 500, is preferred.
    if (strength == Strength::strong)
        for (Trial& trial : trials) trial.attackLife -= numbers::CAUTION * bestAnswer(fight, side, trial);
    return {Move::lay, std::ranges::max_element(trials, {}, &Trial::attackLife)->pos};
}

} // namespace zizod::practice
