#pragma once

#include "display/container.h"

namespace zizod {

/// Ends the battle's music with a fanfare or a lament.
void soundOutcome(bool won);

/// Lets a composite animation make its entrance once. Then its looping layers go on, and the others stay as they are.
void enterOnce(const Ref<DisplayObject>& effect);

/// A number as a row of digit groups of that template, with its middle at the origin.
Ref<Container> digitRow(const std::string& digitTemplate, int number);

/// Fades in a button that has been hidden until now.
void reveal(const Ref<DisplayObject>& button);

} // namespace zizod
