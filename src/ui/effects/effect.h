#pragma once

#include "display/container.h"

namespace zizod {

/// Plays the template of that name once, without taking touches. After its last frame it removes itself and `end`
/// runs. Without such an animation `end` runs at once; when the parent goes first, never.
void playOnce(std::string effect, Ref<Container> parent, Point at, std::function<void()> end = {});

} // namespace zizod
