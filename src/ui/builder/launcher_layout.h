#pragma once

#include <functional>

#include "display/display_object.h"

namespace zizod {

/// Reads the launcher's own small bundle and loads its art; then the classes of "views/uilauncher.h" can be made. It
/// needs nothing of the game's start-up: it has assets of its own, and is always built 720 wide. Throws when the
/// bundle is missing or damaged. `folder` holds the bundle and the atlases.
void loadLauncherLayout(Scope& owner, std::function<void()> done, const std::string& folder = "res/ui");

/// A new object of a launcher template that has no named parts, and so no view class; none before the layout is loaded.
Ref<DisplayObject> launcherArt(const std::string& name);

} // namespace zizod
