#pragma once

#include "display/display_object.h"

namespace zizod {

/// Makes a button, figure or animation look locked. It still takes touches. A button has a grey of its own.
void disableControl(Ref<DisplayObject> control, int brightness = -40, int saturation = -40, int contrast = -10);
void clearDisable(Ref<DisplayObject> control);

} // namespace zizod
