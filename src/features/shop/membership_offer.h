#pragma once

#include "display/display_object.h"

namespace zizod {

/// On the web page of a platform with a membership of its own, shows the panel whose button opens the purchase of that,
/// and lets the list end above it. Elsewhere the panel is hidden.
void offerMembership(DisplayObject& panel, Ref<DisplayObject> button, DisplayObject& list);

} // namespace zizod
