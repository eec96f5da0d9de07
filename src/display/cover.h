#pragma once

#include "display/display_object.h"

namespace zizod::cover {

/// A dark sheet over all that is drawn before it, for as long as it is on the stage. Motions that never end, and so
/// only adorn what lies below, stand still meanwhile: a screen that shows a still popup draws no frame.
void spread(Ref<DisplayObject> sheet);

/// The object lies below such a sheet.
bool lies(const DisplayObject& object);

} // namespace zizod::cover
