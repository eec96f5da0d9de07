#pragma once

#include "controls/scroll_box.h"

namespace zizod::launcher {

/// A box over a part of a window, whose content is dragged up and down.
inline Ref<ScrollBox> addScrollArea(Container& window, Rect area, Flow flow) {
    const auto box = make<ScrollBox>();
    box->name("scrollArea");
    box->place(area.x, area.y);
    box->size(area.width, area.height);
    box->flow(flow);
    box->scrollsX(false);
    window.add(box);
    return box;
}

} // namespace zizod::launcher
