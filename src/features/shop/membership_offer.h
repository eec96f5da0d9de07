#pragma once

#include "display/display_object.h"

namespace zizod {

/// There it shows the panel whose button opens the membership's purchase, and lets the list end above it.
void offerMembership(DisplayObject& panel, Ref<DisplayObject> button, DisplayObject& list);

} // namespace zizod
