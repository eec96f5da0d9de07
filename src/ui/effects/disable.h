#pragma once

#include "display/container.h"

namespace zizod {

/// Makes a button, figure or animation look locked. It still takes touches. A button has a grey of its own, and over a
/// figure lies a grey picture of how it stood.
void disableControl(Ref<DisplayObject> control, int brightness = -40, int saturation = -40, int contrast = -10);
/// Turns an animation grey, and holds still what it shows.
void disableComAnimation(Ref<Container> effect, int brightness = -40, int saturation = -40, int contrast = -10);
void clearDisable(Ref<DisplayObject> control);

} // namespace zizod
