#pragma once

#include "base/scope.h"

namespace zizod::launcher {

/// The user agreement, which can only be refused on a phone. `accepted` runs once the player has agreed and the window
/// is gone.
void openAgreementWin(Scope& owner, std::function<void()> accepted);

} // namespace zizod::launcher
