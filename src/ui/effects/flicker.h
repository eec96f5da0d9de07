#pragma once

#include "display/container.h"

namespace zizod {

/// Makes the object that it holds pulse without end: down to `lowestAlpha` in `duration` seconds, and up again.
class Flicker : public Container {
public:
    Flicker(Ref<DisplayObject> display, double duration, double lowestAlpha = 0.4);
};

} // namespace zizod
