#pragma once

#include "base/scope.h"

namespace zizod::launcher {

/// The notice board, whose notices fold at a tap. It stays empty when they can't be fetched.
void openNoticeWin(Scope& owner, std::function<void()> closed);

} // namespace zizod::launcher
