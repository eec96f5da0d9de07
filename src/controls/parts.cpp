/*
 * Sets one visibility on several parts, none of which may be null, and fits controls to
 * placeholders.
 */
#include "controls/parts.h"

namespace zizod {

void showAll(std::initializer_list<Ref<DisplayObject>> parts, bool shown) {
    for (const auto& part : parts) part->visible(shown);
}

void putOver(Control& control, const DisplayObject& placeholder) {
    control.place(placeholder.x(), placeholder.y());
    control.size(placeholder.width(), placeholder.height());
}

} // namespace zizod
