#pragma once

#include "base/scope.h"

namespace zizod {

/// The router: turns a posted `TransferEvent` into the screen that it asks for.
struct Transfer {
    /// It keeps nothing, so it serves all sessions; while nobody is logged in it does nothing.
    static void listen(Scope& owner);
};

} // namespace zizod
