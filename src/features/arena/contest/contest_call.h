#pragma once

#include "messages/contest.h"

namespace zizod {

/// Calls the player to the next match of the contest. A call that comes during a battle waits for its end.
struct ContestCall {
    static void roomChanged(const Ref<ContestRoomDto>& room);
    /// Makes the call that has waited, while its time runs.
    static void repeat();
};

} // namespace zizod
