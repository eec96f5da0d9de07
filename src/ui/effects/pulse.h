#pragma once

#include "display/display_object.h"

namespace zizod {

/// Moves the pivot, and the object with it, so that at scale 1 it stays where it is.
void movePivot(DisplayObject& object, double x, double y);

/// Lets an object breathe about its middle, until its tweens are removed.
void addEffect(Ref<DisplayObject> object);

} // namespace zizod
