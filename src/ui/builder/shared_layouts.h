#pragma once

#include "base/scope.h"

namespace zizod {

/// Loads what all screens may use without asking: the stand-in figure, icons, the common layouts and the theme. The
/// layout bundle must have been read. `done` also comes when files are missing.
void loadSharedLayouts(Scope& owner, std::function<void()> done);

} // namespace zizod
