#include "practice/battle/lessons.h"

#include "rules/battle_utils.h"

#include <algorithm>

namespace zizod::practice {
namespace {

using namespace BattleUtils;

constexpr int TRIES = 400;

int threesOfAKind(const Cards& table, const Cards& hand) {
    return std::ranges::count_if(findCanPairLine(table, hand), [&](const Placement& placement) {
        const Pair cells = PAIR_POINT[placement.pairPoint], slots = HAND_POINT[placement.handPair];
        return isPairLineType(table, cells[0], hand[slots[0]], cells[1], hand[slots[1]]) ==
               BattleResult::ModelType_THREE_OF_A_KIND;
    });
}

/// Not every table has a hand with exactly one three of a kind, so the wish for that is given up after a while.
bool fitsLesson(Fight& fight, bool choosy) {
    const Cards& hand = fight.record.myMember->pokers;
    const int round = fight.record.roundIndex;
    if (fight.terms.lesson == Lesson::joker) return round > 1 || (!isJoker(*hand[1]) && !isJoker(*hand[2]));
    if (fight.terms.lesson != Lesson::threeOfAKind || round != 2) return !findCanPairLine(fight.table(), hand).empty();
    const int threes = threesOfAKind(fight.table(), hand);
    return choosy ? threes == 1 : threes > 0;
}

} // namespace

void stackHand(Fight& fight) {
    if (fight.terms.lesson == Lesson::none) return;
    BattleMemberDto& player = *fight.record.myMember;
    for (int tries = 0; tries < 3 * TRIES && !fitsLesson(fight, tries < TRIES); ++tries) {
        fight.dealer.sweep(player);
        fight.dealer.fill(player);
    }
}

} // namespace zizod::practice
