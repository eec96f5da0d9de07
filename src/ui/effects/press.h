#pragma once

#include "display/touch.h"

namespace zizod {

/// Call these from a "touch" listener: what is touched grows a little, and is as it was once it is let go or leaves the
/// stage. The first grows it about its middle; the second shifts it up and left by `off` meanwhile.
void growWhileHeld(TouchEvent& touch);
void growWhileHeld(TouchEvent& touch, double off);

} // namespace zizod
