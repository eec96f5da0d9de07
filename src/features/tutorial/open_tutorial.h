#pragma once

#include "base/scope.h"
#include "display/display_object.h"

#include <string>

namespace zizod {

/// A dialogue box whose pages ";" separates, each naming its speaker: "0:text" for the player, "figure:name:text" for
/// anybody else. `done` runs after the last.
void openDialogue(std::string pages, Callback<> done = {});

/// Takes the guide's mask and hand away. For the controls that it points at, when they are touched.
void clearTutorialPointer();
/// The same, and its dialogue box too.
void clearTutorial();
/// A pointing hand, for the caller to place and remove.
Ref<DisplayObject> makeTutorialHand();

} // namespace zizod
