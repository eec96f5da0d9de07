#pragma once

#include "display/container.h"

namespace zizod {

/// Ends the battle's music with a fanfare or a lament.
void soundOutcome(bool won);

/// Lets a composite animation make its entrance once. Then its looping layers go on, and the others stay as they are.
void enterOnce(const Ref<DisplayObject>& effect);

/// Fades in a button that has been hidden until now.
void reveal(const Ref<DisplayObject>& button);

} // namespace zizod
