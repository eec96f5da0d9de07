/*
 * Works out where pairs of hand cards can go on the table and which hands they make. The tables in
 * the header and `POINT2LINE_MAP` tie cells to lines; `cardsOf` collects the five cards of a line,
 * and `typeOf` has `HandEvaluator` judge them, giving 0 if a card is missing. `findCanPairLine`
 * tries moves before they are made, while `getEvaluators` scores one that already lies on the
 * table. No state is kept between calls.
 */
#include "rules/battle_utils.h"

#include "rules/hand_evaluator.h"

#include <algorithm>

namespace zizod::BattleUtils {
namespace {

// The pair line must stand first, since `getEvaluators` skips it with `subspan(1)`. A corner such
// as 0 has three lines: the diagonal 10, row 0 and column 5.
const std::map<int, std::vector<int>> POINT2LINE_MAP{{0, {10, 0, 5}}, {1, {6, 0}},  {2, {7, 0}},  {3, {8, 0}},
                                                     {4, {11, 0, 9}}, {5, {1, 5}},  {9, {1, 9}},  {10, {2, 5}},
                                                     {14, {2, 9}},    {15, {3, 5}}, {19, {3, 9}}, {20, {11, 4, 5}},
                                                     {21, {6, 4}},    {22, {7, 4}}, {23, {8, 4}}, {24, {10, 4, 9}}};

HandEvaluator::Hand cardsOf(const Cards& table, int line) {
    HandEvaluator::Hand cards;
    std::ranges::transform(POKERS_LINE[line], cards.begin(), [&](int cell) { return cardAt(table, cell); });
    return cards;
}

int typeOf(const HandEvaluator::Hand& cards) {
    const auto hand = HandEvaluator::createHandEvaluator(cards);
    return hand ? hand->getModelType() : 0;
}

} // namespace

std::span<const int> linesThrough(int cell) {
    const auto found = POINT2LINE_MAP.find(cell);
    return found == POINT2LINE_MAP.end() ? std::span<const int>() : found->second;
}

bool isInnerCell(int cell) { return std::ranges::count(INIT_POINT, cell) > 0; }

bool isLineFull(const Cards& table, int line) {
    return std::ranges::all_of(POKERS_LINE.at(line), [&](int cell) { return bool(cardAt(table, cell)); });
}

int findPairPointIndex(int cell) {
    for (size_t index = 0; index < PAIR_POINT.size(); ++index)
        if (PAIR_POINT[index][0] == cell || PAIR_POINT[index][1] == cell) return index;
    return -1;
}

int findAnotherPairPoint(int cell) {
    const int index = findPairPointIndex(cell);
    if (index < 0) return -1;
    const auto [first, second] = PAIR_POINT[index];
    return cell == first ? second : first;
}

// Without the test of `cell2`, an inner cell and -1 would pass as a pair, because
// `findAnotherPairPoint` gives -1 for the inner cell.
bool isPairPoint(int cell1, int cell2) { return cell2 >= 0 && findAnotherPairPoint(cell1) == cell2; }

int findPairPointLine(int cell1, int cell2) {
    return isPairPoint(cell1, cell2) ? PAIR_POINT_LINE[findPairPointIndex(cell1)] : -1;
}

std::vector<int> findEmptyPairPoint(const Cards& table, std::span<const int32_t> banned) {
    const auto open = [&](int cell) { return !cardAt(table, cell) && std::ranges::count(banned, cell) == 0; };
    std::vector<int> found;
    for (size_t index = 0; index < PAIR_POINT.size(); ++index)
        if (std::ranges::all_of(PAIR_POINT[index], open)) found.push_back(index);
    return found;
}

int isPairLineType(const Cards& table, int cell1, const Ref<ZizodDto>& card1, int cell2, const Ref<ZizodDto>& card2) {
    const int line = findPairPointLine(cell1, cell2);
    if (line < 0) return 0;
    auto cards = cardsOf(table, line);
    // The ends are overwritten in a copy of the line, not on the table. Which card goes to which
    // end doesn't matter, as the evaluator sorts them.
    cards.front() = card1;
    cards.back() = card2;
    return typeOf(cards);
}

bool isPairLineOk(const Cards& table, int cell1, const Ref<ZizodDto>& card1, int cell2, const Ref<ZizodDto>& card2) {
    return isPairLineType(table, cell1, card1, cell2, card2) != 0;
}

std::vector<Placement> findCanPairLine(const Cards& table, const Cards& hand) {
    std::vector<Placement> found;
    for (const int point : findEmptyPairPoint(table)) {
        const auto [cell1, cell2] = PAIR_POINT[point];
        for (int pair = 0; pair < int(HAND_POINT.size()); ++pair) {
            const auto [slot1, slot2] = HAND_POINT[pair];
            // An empty or missing slot gives a null card, which makes no hand, so such pairs drop
            // out here.
            if (isPairLineOk(table, cell1, cardAt(hand, slot1), cell2, cardAt(hand, slot2)))
                found.push_back({point, pair});
        }
    }
    return found;
}

std::map<int, int> getEvaluators(const Cards& table, int cell1, int cell2) {
    const int pairLine = findPairPointLine(cell1, cell2);
    const int pairType = pairLine < 0 ? 0 : typeOf(cardsOf(table, pairLine));
    if (pairType == 0) return {};

    std::map<int, int> types{{pairLine, pairType}};
    for (const int cell : {cell1, cell2})
        for (const int line : linesThrough(cell).subspan(1))
            if (const int type = typeOf(cardsOf(table, line))) types[line] = type;
    return types;
}

std::optional<std::vector<int>> getEvaluatorHitRanks(const Cards& line) {
    const auto hand = HandEvaluator::createHandEvaluator(line);
    return hand ? std::optional(hand->getHitRanks()) : std::nullopt;
}

} // namespace zizod::BattleUtils
