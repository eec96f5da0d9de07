#pragma once

#include "controls/control.h"

#include <initializer_list>

namespace zizod {

/// Shows or hides several parts of a layout at once.
void showAll(std::initializer_list<Ref<DisplayObject>> parts, bool shown);

/// Gives a control the place and the size of a layout's placeholder.
void putOver(Control& control, const DisplayObject& placeholder);

} // namespace zizod
