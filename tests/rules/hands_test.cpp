/*
 * Checks how five cards are rated and which hands the lines of the table give. Cards are written
 * as text, so a row shows a hand beside the type and ranks expected of it. The table tests rest on
 * pair points: two border cells that are the ends of one line through the inner cells.
 */
#include "rules/battle_utils.h"
#include "rules/hand_evaluator.h"
#include "written_cards.h"

#include <gtest/gtest.h>

namespace zizod {

using namespace BattleUtils;

TEST(Hands, HaveTheirTypeAndTheRanksThatMakeIt) {
    const struct {
        const char* hand;
        int type;
        // Ranks count from the two as 0, so a nine is 7 and a king 11. Among four different ranks
        // a joker pairs the lowest: Kd 4c * Th 8s gives 2, the four.
        std::vector<int> ranks;
    } cases[] = {
        {"Ad 2c 3h 4s 6d", 0, {}},   {"Kd Ac 2h 3s 4d", 0, {}},      {"9d 4c 9h Ks 2d", 1, {7}},
        {"Kd 4c * Th 8s", 1, {2}},   {"Kd 4c Kh 4s 9d", 2, {2, 11}}, {"2d 4c 4h Ks Kd", 2, {2, 11}},
        {"7d 7c 7h Ks 2d", 3, {5}},  {"Kd Kc * 4s 2d", 3, {11}},     {"* * Kd 8c 3h", 3, {1}},
        {"Ad 2c 3h 4s 5d", 4, {}},   {"Ad * 3h * 5d", 4, {}},        {"* * 2h 3h 9h", 5, {}},
        {"3d 3c Kh Ks Kd", 6, {}},   {"3d 3c Kh Ks *", 6, {}},       {"2d Qd Qc Qh Qs", 7, {10}},
        {"* * * 9c 4d", 7, {2}},     {"* * 9c 9h 4d", 7, {7}},       {"Ah 2h 3h 4h 5h", 8, {}},
        {"Jc Qc Kc Ac *", 8, {}},    {"Ts Js Qs Ks As", 9, {}},      {"Tc Jc Qc Ac *", 9, {}},
        {"7d 7c 7h 7s *", 10, {}},   {"* * * 2d* 9c", 10, {}},       {"* * * 2d* 9c*", 10, {}},
        {"7d* 2c 9h Js Kd", 1, {0}},
    };
    for (const auto& [hand, type, ranks] : cases) {
        const auto evaluator = HandEvaluator::createHandEvaluator(cards(hand));
        EXPECT_EQ(evaluator->getModelType(), type) << hand;
        EXPECT_EQ(evaluator->getHitRanks(), ranks) << hand;
    }
    EXPECT_FALSE(getEvaluatorHitRanks(cards("2d 2c 2h 2s")));
    EXPECT_FALSE(getEvaluatorHitRanks(cards("2d 2c . 2h 2s")));
}

TEST(Hands, AreSortedWithTemporaryJokersLast) {
    const auto hand = HandEvaluator::createHandEvaluator(cards("5d* * As 2h 2d"))->getHand();
    EXPECT_EQ(written({hand.begin(), hand.end()}), "2d 2h As * 5d*");
}

TEST(Table, PairPointsAreTheTwoEndsOfTheirLine) {
    // Starts one cell before the table and ends one behind it, where the answer has to be -1 as
    // for an inner cell.
    for (int cell = -1; cell <= CELL_COUNT; ++cell) {
        const int other = findAnotherPairPoint(cell), line = findPairPointLine(cell, other);
        if (cell < 0 || cell == CELL_COUNT || isInnerCell(cell)) {
            EXPECT_EQ(other, -1);
            EXPECT_EQ(line, -1);
            continue;
        }
        EXPECT_EQ(std::minmax(cell, other), std::minmax(POKERS_LINE[line].front(), POKERS_LINE[line].back()));
        std::vector<int> through{line};
        // These are the border rows and columns. A corner lies on two of them, so three lines pass
        // through it, and two through any other border cell.
        for (const int border : {0, 4, 5, 9})
            if (std::ranges::count(POKERS_LINE[border], cell)) through.push_back(border);
        EXPECT_TRUE(std::ranges::equal(linesThrough(cell), through)) << cell;
    }
    EXPECT_FALSE(isPairPoint(0, 0));
    EXPECT_FALSE(isPairPoint(0, 4));
}

// The top row is a flush from the start, but column 1 holds 4h 8c Js 2s Ac, which is no hand, so
// nothing scores. The 8s gives that column a pair, and both lines count.
TEST(Table, BorderLinesScoreOnlyBesideThePairLine) {
    Cards table = cards("2h 4h 6h 9h Kh  . 8c 3d 4d .  . Js 5d 6d .  . 2s 7d 9d .  . Ac . . .");
    EXPECT_TRUE(getEvaluators(table, 1, 21).empty());
    table[21] = cards("8s")[0];
    EXPECT_EQ(getEvaluators(table, 21, 1), (std::map<int, int>{{0, 5}, {6, 1}}));
}

// Column 2 holds 7c 9h Qs, so the Qd makes a pair beside the 5h or the 4c: 2,1 and 2,2. The middle
// row holds 4s 9h Kd, so the 4c does so beside the Qd or the 5h: 6,2 and 6,5. The second number
// counts the pairs of hand places, from 0 and 1 as 0 to 2 and 3 as 5.
TEST(Table, ListsThePlacementsThatMakeAHand) {
    const Cards table = cards("Ad Ac . Ah As  . 2d 7c Jh .  . 4s 9h Kd .  . . Qs 6c .  3d 3c . 3h 3s");
    // The last row of the inner cells has a gap, so not even its queens make a hand.
    EXPECT_EQ(findCanPairLine(table, cards("Qd . 5h 4c")), (std::vector<Placement>{{2, 1}, {2, 2}, {6, 2}, {6, 5}}));
    EXPECT_TRUE(findCanPairLine({}, cards("* *")).empty());
}

} // namespace zizod
