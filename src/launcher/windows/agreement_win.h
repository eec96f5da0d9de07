#pragma once

#include "base/scope.h"

namespace zizod::launcher {

/// Whether somebody has agreed on this device.
bool hasAgreed();
/// The user agreement. `accepted` runs once the player has agreed and the window is gone.
void openAgreementWin(Scope& owner, std::function<void()> accepted);

} // namespace zizod::launcher
