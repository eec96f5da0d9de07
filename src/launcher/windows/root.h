#pragma once

#include "display/container.h"

namespace zizod::launcher {

/// Where the launcher shows everything: in front of the game and over the same part of the window, in stage units.
/// It is `Layers::screenHeight()` high, and shrinks where the stage is lower; what lies beside it is seen there, too.
/// The game empties it when it takes over.
Container& root();

/// A layer of the same shape, for whoever stands in front of launcher and game alike.
Ref<Container> makeFrontLayer(std::string name);

} // namespace zizod::launcher
