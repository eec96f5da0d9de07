#pragma once

#include "messages/battle_room.h"
#include "messages/contest.h"

namespace zizod {

/// Calls the player to the next match of the contest. A call waits for the end of a battle, and for a screen that is
/// loading, which would close or cover it.
struct ContestCall {
    static void roomChanged(const Ref<ContestRoomDto>& room);
    /// Makes the call that has waited, while its time runs.
    static void repeat();
    /// A match takes its player from wherever he is, the result of the last one included.
    static void battleStarts(const Ref<BattleStartNotify>& start);
    /// The way to the bracket ends without one, as where a battle begins: he can be called again, and the currencies
    /// that were held for a prize reach the bar.
    static void wayEnds();
    /// An open bracket has missed the pushes while the link was down.
    static void loggedIn();
};

} // namespace zizod
