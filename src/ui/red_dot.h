#pragma once

#include "display/container.h"

namespace zizod {

/// Shows or hides the dot that says "something new here". A host has one, which takes no touches. `at` is the dot's
/// own top left corner; without it the dot sits on the host's top right corner.
void redDot(Ref<Container> host, bool on, std::optional<Point> at = {});

} // namespace zizod
