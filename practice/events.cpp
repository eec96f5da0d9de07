/*
 * Translates between events and their names through one table, in which an event's value is the
 * index of its name.
 */
#include "practice/events.h"

#include <algorithm>

namespace zizod::practice {
namespace {

constexpr std::string_view NAMES[] = {
    "battle",  "elite", "party",   "expedition", "rival",   "rivalWin", "pvp",   "matchWin", "contestWin",
    "bossHit", "hand",  "hit",     "lines",      "skills",  "draw",     "forge", "skill",    "enchant",
    "potions", "gold",  "alchemy", "present",    "bonfire", "drink",    "daily", "login",    "topup"};
// Catches a missing or surplus name but not two swapped ones: the order must follow `Event`, and
// `topup` must stay its last value.
static_assert(std::size(NAMES) == size_t(Event::topup) + 1);

} // namespace

std::optional<Event> eventNamed(std::string_view name) {
    const auto found = std::ranges::find(NAMES, name);
    if (found == std::end(NAMES)) return {};
    return Event(found - NAMES);
}

std::string_view nameOf(Event event) { return NAMES[size_t(event)]; }

} // namespace zizod::practice
