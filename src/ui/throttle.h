#pragma once

#include <string>

/// Keeps what the player may do only now and then, such as sending an invitation, from running too often.
namespace zizod::Throttle {

inline constexpr auto OPEN_BUILDING = "OPEN_BUILDING";
inline constexpr auto INVITE_WORLD = "INVITE_WORLD";
inline constexpr auto INVITE_FRIEND = "INVITE_FRIEND";
inline constexpr auto SWEEP = "SWEEP";
inline constexpr auto SWEEP_SERIES = "SWEEP_SERIES";
inline constexpr auto SIGN_IN = "SIGN_IN";

/// True when the action of that key may run now; it is then refused for so many seconds.
bool passes(const std::string& key, double delay = 1);

} // namespace zizod::Throttle
