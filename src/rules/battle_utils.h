#pragma once

#include "rules/cards.h"

#include <array>
#include <map>
#include <optional>
#include <span>

/// The table of five by five cells, numbered row by row, and the rules for laying cards on it. A move puts two hand
/// cards on a pair point: the two ends of a line through the inner cells. Cells and slots out of range hold no card.
namespace zizod::BattleUtils {

inline constexpr int CELL_COUNT = 25;
inline constexpr int MEMBER_ZIZOD_COUNT = 4;

using Pair = std::array<int, 2>;

/// Rows, columns, the diagonal and the anti-diagonal.
inline constexpr std::array<std::array<int, 5>, 12> POKERS_LINE{{{0, 1, 2, 3, 4},
                                                                 {5, 6, 7, 8, 9},
                                                                 {10, 11, 12, 13, 14},
                                                                 {15, 16, 17, 18, 19},
                                                                 {20, 21, 22, 23, 24},
                                                                 {0, 5, 10, 15, 20},
                                                                 {1, 6, 11, 16, 21},
                                                                 {2, 7, 12, 17, 22},
                                                                 {3, 8, 13, 18, 23},
                                                                 {4, 9, 14, 19, 24},
                                                                 {0, 6, 12, 18, 24},
                                                                 {4, 8, 12, 16, 20}}};
/// The inner cells, which are dealt.
inline constexpr std::array<int, 9> INIT_POINT{6, 7, 8, 11, 12, 13, 16, 17, 18};
inline constexpr std::array<Pair, 8> PAIR_POINT{
    {{0, 24}, {1, 21}, {2, 22}, {3, 23}, {4, 20}, {5, 9}, {10, 14}, {15, 19}}};
/// The line that each pair point closes.
inline constexpr std::array<int, 8> PAIR_POINT_LINE{10, 6, 7, 8, 11, 1, 2, 3};
/// All pairs of hand slots.
inline constexpr std::array<Pair, 6> HAND_POINT{{{0, 1}, {0, 2}, {0, 3}, {1, 2}, {1, 3}, {2, 3}}};

/// The lines through a border cell, its pair line first; none for any other number.
std::span<const int> linesThrough(int cell);
bool isInnerCell(int cell);
bool isLineFull(const Cards& table, int line);

/// These give -1 where there is none.
int findAnotherPairPoint(int cell);
int findPairPointIndex(int cell);
int findPairPointLine(int cell1, int cell2);

bool isPairPoint(int cell1, int cell2);
/// The indexes of the pair points whose two cells are empty, and not among the banned ones.
std::vector<int> findEmptyPairPoint(const Cards& table, std::span<const int32_t> banned = {});

/// The hand type that two cards would make on a pair point; 0 for no hand or no pair point. Whether the cells are free
/// is the caller's to ask.
int isPairLineType(const Cards& table, int cell1, const Ref<ZizodDto>& card1, int cell2, const Ref<ZizodDto>& card2);
bool isPairLineOk(const Cards& table, int cell1, const Ref<ZizodDto>& card1, int cell2, const Ref<ZizodDto>& card2);

/// Indexes into `PAIR_POINT` and `HAND_POINT`.
struct Placement {
    int pairPoint = 0, handPair = 0;
    bool operator==(const Placement&) const = default;
};

/// Every way to make a hand on an empty pair point. Pass an empty slot for a locked card.
std::vector<Placement> findCanPairLine(const Cards& table, const Cards& hand);

/// The hand type of each line that scores through two cells of a pair point, whose cards lie on the table already.
/// Empty when the pair line makes no hand, whatever the others hold.
std::map<int, int> getEvaluators(const Cards& table, int cell1, int cell2);

/// The ranks that make the hand of a line's five cards; none for fewer.
std::optional<std::vector<int>> getEvaluatorHitRanks(const Cards& line);

} // namespace zizod::BattleUtils
