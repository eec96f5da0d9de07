#pragma once

#include "display/display_object.h"

namespace zizod {

/// Runs `step` when a touch that began on the control ends on it, unless its list has scrolled. Grey controls answer,
/// disabled ones don't. A control has one such step: setting it again replaces it, so a fill function may set it.
void tap(Ref<DisplayObject> control, Step<DisplayObject> step);

/// The same, but as the touch begins.
void press(Ref<DisplayObject> control, Step<DisplayObject> step);

} // namespace zizod
