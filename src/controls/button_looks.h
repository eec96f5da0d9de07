#pragma once

#include "display/container.h"
#include "display/filter.h"

namespace zizod {

/// The filter that takes all colour out.
Ref<Filter> greyFilter();

/// Turns a button grey and back. Grey takes the place of any other filter; going back removes only the grey.
void showGrey(DisplayObject& button, bool grey, const Ref<Filter>& look = greyFilter());

/// Draws a container's children six units wider and higher, as a pressed button looks.
void renderPressed(Container& button, Painter& painter);

} // namespace zizod
