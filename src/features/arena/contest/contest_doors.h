#pragma once

#include "features/arena/open_arena.h"

// Where the hub leads for the two paid modes.
namespace zizod {

/// The bracket of the contest that the player has entered. It clears `openedPk`.
void openContestBracket(Ref<ContestRoomDto> room = {});
/// The tickets of the `contest`, or the stakes of a `bet`, over the hub.
void openStakes(PkMode mode);

} // namespace zizod
