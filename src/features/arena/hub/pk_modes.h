#pragma once

#include "features/arena/open_arena.h"

#include <optional>

namespace zizod {

Gate gateOf(PkMode mode);
/// The popup behind a mode's rules button.
void openRules(PkMode mode);

/// Where the tournament or the contest stands by its held record.
struct EventTime {
    enum State { unopened, open, over };

    /// Empty without a record, and for the modes that are always open.
    static std::optional<EventTime> of(PkMode mode);
    static bool isOpen(PkMode mode) { return of(mode) && of(mode)->state == open; }

    State state;
    int seconds; ///< Until it opens or ends.
};

/// Tells the player if it isn't.
bool tournamentIsOpen();

} // namespace zizod
