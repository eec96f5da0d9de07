#pragma once

#include "display/container.h"
#include "display/filter.h"

namespace zizod {

/// Turns a button grey and back. Grey takes the place of any other filter; going back removes only the grey.
class GreyLook {
public:
    void show(DisplayObject& button, bool grey);

private:
    Ref<Filter> filter;
};

/// Draws a container's children six units wider and higher, as a pressed button looks.
void renderPressed(Container& button, Painter& painter);

} // namespace zizod
