#pragma once

#include "base/scope.h"

namespace zizod::launcher {

/// Opens the notice board, unless the player has read all that it says or it can't be fetched. `done` follows in any
/// case.
void showNews(Scope& owner, std::function<void()> done);

} // namespace zizod::launcher
