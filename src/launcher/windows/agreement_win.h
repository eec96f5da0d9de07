#pragma once

#include <functional>

namespace zizod::launcher {

/// The user agreement. `accepted` runs once the player has agreed and the window is gone.
void openAgreementWin(std::function<void()> accepted);

} // namespace zizod::launcher
