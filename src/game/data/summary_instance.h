#pragma once

#include "base/scope.h"

namespace zizod {

/// Reads the red dots anew when a new day begins outside a battle.
struct SummaryInstance {
    /// Asks for them. After that the server also pushes the player's record, with what it counts for a day.
    static void refresh();

    /// Listens for as long as the owner lives, which is the main city.
    static void init(Scope& owner);
};

} // namespace zizod
