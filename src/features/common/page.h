#pragma once

#include "features/common/common_player_info.h"
#include "ui/window.h"

namespace zizod {

/// What a page's bar counts. Any other number is the id of an item of the backpack.
enum class Counter {
    diamonds = CommonPlayerInfo::TYPE_POINT,
    gold = CommonPlayerInfo::TYPE_MONEY,
    stamina = CommonPlayerInfo::TYPE_STRENGTH,
    power = CommonPlayerInfo::TYPE_POWER,
    arenaPoints = CommonPlayerInfo::TYPE_ARENAPOINT,
    medals = CommonPlayerInfo::TYPE_MEDAL,
    contribution = CommonPlayerInfo::TYPE_CONTRIBUTE,
    godhood = CommonPlayerInfo::TYPE_SHENGE,
    badges = CommonPlayerInfo::TYPE_BADGE,
};

/// Where notices run on a page whose title hangs from the bar.
inline constexpr double BELOW_TITLE = 133;

struct PageStyle {
    int gap = 2;                      ///< Between the counters.
    Ref<Container> holder = {};       ///< Where the bar stands; none: at the window's top edge.
    bool notices = false;             ///< The scrolling banner runs below the bar …
    double noticesAt = 0;             ///< … or at this height, where it would cover a title.
    bool clearScene = false;          ///< Takes the scene below off the stage instead of hiding it.
    std::function<void()> close = {}; ///< What the close button does; none: `back()`.
};

/// Makes a full-screen window a page; call it in `build`. It gets the resource bar with these counters and a close
/// button, and the scene below is hidden for as long as any page covers it.
Ref<CommonPlayerInfo> page(Ref<WindowBase> window, std::array<Counter, 3> counters, PageStyle style = {});
/// Only the hiding of the scene, for a full screen without the bar.
void coverScene(WindowBase& window, bool clearScene = false);

} // namespace zizod
