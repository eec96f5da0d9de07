#pragma once

#include <functional>

#include "base/scope.h"

namespace zizod {

/// Reads the launcher's own small bundle and loads its art; then the classes of "views/uilauncher.h" can be made. It
/// needs nothing of the game's start-up: it has assets of its own, and is always built 720 wide. Throws when the
/// bundle is missing or damaged. `folder` holds the bundle and the atlases.
void loadLauncherLayout(Scope& owner, std::function<void()> done, const std::string& folder = "res/ui");

} // namespace zizod
