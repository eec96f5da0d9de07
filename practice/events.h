#pragma once

#include <optional>
#include <string_view>

namespace zizod::practice {

/// What a player does that other features count. The number that goes with an event is how often or how much, unless
/// something else is said here.
enum class Event {
    battle,     ///< A stage won or swept.
    elite,      ///< The same of an elite stage. It counts as `battle` too, by itself.
    party,      ///< An activity instance.
    expedition, ///< A fight of it won.
    rival,      ///< A ladder battle.
    rivalWin,
    pvp, ///< The end of a tournament, ranked, invited, contest or bet battle.
    matchWin,
    contestWin,
    bossHit, ///< Damage to the world boss.
    hand,    ///< One line played; the number is the hand's type.
    hit,     ///< His best blow of a battle.
    lines,   ///< The most lines of one move.
    skills,  ///< Hand skills fired.
    draw,
    forge, ///< Levels of runes gained.
    skill, ///< Levels of skills gained.
    enchant,
    potions,
    gold, ///< `Visit::give` reports it.
    alchemy,
    present, ///< Stamina given to a friend.
    bonfire,
    drink,
    daily, ///< A daily quest handed in.
    login, ///< The realm reports it, once for each day on which he is there.
    topup,
};

/// The event that the world's files call so; none for the name of a state, such as "grade".
std::optional<Event> eventNamed(std::string_view name);
std::string_view nameOf(Event event);

} // namespace zizod::practice
