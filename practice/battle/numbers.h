#pragma once

#include <array>
#include <cstdint>

/// The numbers of the rules of battle. The factors of the hands are the constant `MODEL_TYPE_ATTACKS`.
namespace zizod::practice::numbers {

inline constexpr double LEAST_BLOW = 0.2;   ///< The share of a blow that passes any armour.
inline constexpr double LEAST_ATTACK = 0.2; ///< The share of attack that no weakening takes.
inline constexpr double SPREAD = 0.05;      ///< How far chance moves a blow, up or down.

/// A player with less than this share of his life strikes harder, which keeps battles open.
inline constexpr double LAST_STAND_LIFE = 0.3, LAST_STAND_RISE = 0.3;

inline constexpr double LEAST_CRITICAL_CHANCE = 0.03, MOST_CRITICAL_CHANCE = 0.6, LEAST_CRITICAL_FACTOR = 1.5;

/// After the calm rounds blows grow by this factor each round; else two healing sides would never finish.
inline constexpr int CALM_ROUNDS = 8;
inline constexpr double HEAT = 1.25;
inline constexpr double KILL_ROUND_FACTOR = 1000;

/// By the type of the line's hand.
inline constexpr std::array<int32_t, 11> LINE_ENERGY{0, 6, 8, 10, 12, 13, 15, 18, 22, 25, 25};
inline constexpr int32_t STRUCK_ENERGY = 5, PASS_ENERGY = 10, START_ENERGY = 20, FULL_ENERGY = 100;

/// A fury's rise in attack with each strike, and its limit.
inline constexpr double FURY_STEP = 0.1, FURY_LIMIT = 0.6;
/// The turns after a frozen one in which a side can't be frozen again.
inline constexpr int SPARED_TURNS = 4;

/// How much the strongest opponent fears the best answer to a move.
inline constexpr double CAUTION = 0.6;

} // namespace zizod::practice::numbers
