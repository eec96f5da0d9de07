#pragma once

#include "display/display_object.h"

namespace zizod {

/// As `tap`, for what leads out of a screen: Escape does the same while a finger could reach the control. Of all that
/// are on display the uppermost counts.
void wayOut(Ref<DisplayObject> control, Step<DisplayObject> step);

/// Only the key, for a control that answers touches in its own way.
void keysLeaveBy(Ref<DisplayObject> control, std::function<void()> step);

} // namespace zizod
