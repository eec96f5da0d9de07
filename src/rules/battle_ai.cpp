/*
 * Chooses which two hand cards to lay where by trying them out: `trials` lays pairs of playable
 * cards on the free pairs of cells in a copy of the table, and `tryOut` adds up what the resulting
 * hands would strike. `ai` then picks one of the placements that score, by skill or by attack.
 */
#include "rules/battle_ai.h"

#include "base/split.h"
#include "base/text.h"
#include "rules/battle_members.h"
#include "rules/battle_utils.h"

#include <algorithm>

namespace zizod::BattleAI {
namespace {

using namespace BattleUtils;

/// Lays the cards on `table`, and leaves them there.
Trial tryOut(Cards& table, const BattleMemberDto& member, const HandWeights& weights, Pair cells, Pair slots) {
    Trial trial{.pos = {cells[0], slots[0], cells[1], slots[1]}, .attackLife = 0, .triggerSkills = {}};
    table[cells[0]] = member.pokers[slots[0]];
    table[cells[1]] = member.pokers[slots[1]];
    double attack = 0;
    for (const auto& [line, type] : getEvaluators(table, cells[0], cells[1]))
        for (const auto& unit : member.units) {
            if (!unit) continue;
            attack += toWhole(unit->aiAttack * weights[type]);
            if (const auto fired = skillFiredBy(unit->skills, type)) trial.triggerSkills.push_back(fired->skill);
        }
    trial.attackLife = toWhole(attack);
    return trial;
}

bool closesBorderLine(const Cards& table, int cell) {
    return std::ranges::any_of(linesThrough(cell).subspan(1), [&](int line) { return isLineFull(table, line); });
}

// Priority outweighs grade as long as grades stay below 1000: priority 2 with grade 5 makes 2005,
// priority 1 with grade 999 makes 1999. Having no skill ranks below any number.
std::optional<int64_t> bestSkillOf(const Trial& trial) {
    std::optional<int64_t> best;
    for (const auto& skill : trial.triggerSkills)
        best = std::max(best, std::optional(int64_t(skill->aiPriority) * 1000 + skill->grade));
    return best;
}

} // namespace

HandWeights handWeights(std::string_view modelTypeAttacks) {
    HandWeights weights{};
    // "1:1;2:1.1" sets entry 1 to 1 and entry 2 to 1.1; types outside the array are skipped.
    for (const auto& [type, factor] : SplitUtils::split2IntStringDictionary(modelTypeAttacks, ';', ':'))
        if (type >= 0 && size_t(type) < weights.size()) weights[type] = toNumber(factor);
    return weights;
}

std::vector<Trial> trials(const AbstractBattleDto& battle, const BattleMemberDto& member, const HandWeights& weights) {
    Cards table = battle.tablePokers;
    // Pads a short table with empty cells, so that each cell can be indexed.
    table.resize(CELL_COUNT);
    std::vector<Trial> found;
    const auto playable = [&](int slot) { return cardAt(member.pokers, slot) && !isLocked(member, slot); };
    const auto keepIfScoring = [&](Pair cells, Pair slots) {
        if (Trial trial = tryOut(table, member, weights, cells, slots); trial.attackLife > 0)
            found.push_back(std::move(trial));
    };
    for (const int point : findEmptyPairPoint(table, battle.banPoint)) {
        const Pair cells = PAIR_POINT[point];
        for (const Pair slots : HAND_POINT) {
            if (!std::ranges::all_of(slots, playable)) continue;
            keepIfScoring(cells, slots);
            // The table still holds the cards just tried, which this test needs. The swapped order
            // is tried only when a further line through the first cell is full, where it can make
            // another hand.
            if (closesBorderLine(table, cells[0])) keepIfScoring(cells, {slots[1], slots[0]});
        }
        // Clears the pair, so that its cards don't count in the next point's lines.
        table[cells[0]] = table[cells[1]] = nullptr;
    }
    return found;
}

Ref<AIResultDto> ai(const AbstractBattleDto& battle, const BattleMemberDto& member, const HandWeights& weights) {
    auto answer = make<AIResultDto>();
    answer->handJokerIndex1 = answer->handJokerIndex2 = -1;
    const auto all = trials(battle, member, weights);
    if (all.empty()) return answer;

    auto chosen = std::ranges::max_element(all, {}, bestSkillOf);
    const bool likesSkills =
        member.aiLevel == BattleMemberDto::AILevel_Middle || member.aiLevel == BattleMemberDto::AILevel_High;
    // If the best placement by skill fires none, no placement does, and attack decides as at the
    // other levels. Among equals the earliest placement wins.
    if (!likesSkills || chosen->triggerSkills.empty()) chosen = std::ranges::max_element(all, {}, &Trial::attackLife);
    answer->pos.assign(chosen->pos.begin(), chosen->pos.end());
    return answer;
}

} // namespace zizod::BattleAI
