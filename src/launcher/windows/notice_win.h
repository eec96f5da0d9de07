#pragma once

#include <functional>

namespace zizod::launcher {

/// The notice board, whose notices fold at a tap. It stays empty when they can't be fetched.
void openNoticeWin(std::function<void()> closed);

} // namespace zizod::launcher
