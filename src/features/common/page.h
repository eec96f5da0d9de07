#pragma once

#include "features/common/common_player_info.h"
#include "ui/window.h"

namespace zizod {

struct PageStyle {
    int gap = 2;                      ///< Between the counters.
    Ref<Container> holder = {};       ///< Where the bar stands; none: at the window's top edge.
    bool notices = false;             ///< The scrolling banner runs below the bar.
    bool clearScene = false;          ///< Takes the scene below off the stage instead of hiding it.
    std::function<void()> close = {}; ///< What the close button does; none: `back()`.
};

/// Makes a full-screen window a page; call it in `build`. It gets the resource bar with these counters and a close
/// button, and the scene below is hidden for as long as any page covers it.
Ref<CommonPlayerInfo> page(Ref<WindowBase> window, std::array<int, 3> counters, PageStyle style = {});

} // namespace zizod
