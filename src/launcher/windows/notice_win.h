#pragma once

#include "base/scope.h"

namespace zizod::launcher {

/// Opens the notice board. It can be read and closed while its notices are still on their way, and stays empty where
/// they can't be had. `closed` runs once the player has closed it.
void openNoticeWin(Scope& owner, std::function<void()> closed);

} // namespace zizod::launcher
