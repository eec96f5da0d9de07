#pragma once

#include "display/display_object.h"

namespace zizod {

/// The game runs in the web page of the platform that has a membership and a currency of its own.
bool isDovrelWeb();

/// There it shows the panel whose button opens the membership's purchase, and lets the list end above it.
void offerMembership(DisplayObject& panel, Ref<DisplayObject> button, DisplayObject& list);

} // namespace zizod
