#pragma once

#include "controls/zizod_button.h"

namespace zizod {

class UI101_L_Common_PlayerInfoWin;

/// The resource bar at the top of the city and of every page: three counters that keep themselves current and count
/// gains up, their "+" buttons, and a close button where the screen wants one.
class CommonPlayerInfo : public Container {
public:
    /// What a counter shows. Any other code is the id of an item of the backpack, such as `TYPE_BADGE`.
    static constexpr int TYPE_POINT = 0, TYPE_MONEY = 1, TYPE_STRENGTH = 2, TYPE_POWER = 3, TYPE_ARENAPOINT = 4,
                         TYPE_MEDAL = 5, TYPE_CONTRIBUTE = 6, TYPE_SHENGE = 7, TYPE_BADGE = 12;

    /// The counters stand from left to right, `space` apart or as far as there is room. Each is named after its code.
    CommonPlayerInfo(int type1, int type2, int type3, double space = 20, bool showClose = false,
                     std::function<void()> closeFun = {});

    /// Shows other counters in the same bar.
    void update(int type1, int type2, int type3, double space = 40, bool showClose = false,
                std::function<void()> closeFun = {});

    /// Where on the stage coins and diamonds fly to; the origin for power, items and what the bar doesn't show.
    Point getPointByType(int type) const;
    /// Lets diamonds that the player has already fly into their counter, which shows so many less until they arrive.
    void flyInDiamonds(int amount);
    Ref<ZizodButton> getCloseBtn() const;

    /// That of the background, whatever the counters do.
    Rect ownBounds() const override;

private:
    Ref<UI101_L_Common_PlayerInfoWin> frame_;
    Ref<Container> cells_ = make<Container>();
};

} // namespace zizod
