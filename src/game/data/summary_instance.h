#pragma once

#include "base/scope.h"

namespace zizod {

/// Reads the red dots anew when a new day begins outside a battle.
struct SummaryInstance {
    /// Posted with the request: what lasts only for a day, such as the room of a team battle, is over.
    static constexpr auto DAY_OVER = "SummaryInstance.DAY_OVER";

    /// Asks for them. After that the server also pushes the player's record, with what it counts for a day.
    static void refresh();

    /// Listens for as long as the owner lives, which is the main city.
    static void init(Scope& owner);
};

} // namespace zizod
