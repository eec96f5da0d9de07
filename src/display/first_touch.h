#pragma once

#include "display/display_object.h"

namespace zizod {

/// Lets a person's first touch reach the object, and what it holds, only 0.4 s after he could see it there, also when
/// it comes out from under something else: the second tap of a double tap was meant for what lay there before. Keys,
/// tests and tours don't wait.
void restAtFirst(DisplayObject& object);

/// Whether this, or anything that holds it, still rests.
bool isResting(Ref<DisplayObject> touched);

} // namespace zizod
