#pragma once

#include "display/display_object.h"
#include "ui/layout/node.h"

namespace zizod {

/// Lets a built object follow the stage's height as its node's attribute `follow` says (docs/layouts.md), now and
/// whenever the stage is resized. What code does to the object meanwhile is kept.
void followStage(DisplayObject& object, const Node& node);

} // namespace zizod
