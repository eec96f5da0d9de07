#pragma once

#include "controls/control.h"

#include <initializer_list>

namespace zizod {

/// Shows or hides several parts of a layout at once.
void showAll(std::initializer_list<Ref<DisplayObject>> parts, bool shown);

/// Gives a control the place and the size of a layout's placeholder.
void putOver(Control& control, const DisplayObject& placeholder);

inline Point middleOf(const Rect& area) { return {area.x + area.width / 2, area.y + area.height / 2}; }

} // namespace zizod
