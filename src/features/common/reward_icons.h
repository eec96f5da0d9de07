#pragma once

#include "controls/scroll_box.h"
#include "messages/backpack.h"

namespace zizod {

/// Rewards whose icons pop in one after another. A tap on one tells what it is.
class RewardIcons : public ScrollBox {
public:
    struct Style {
        double gap = 20;
        int columns = 0;      ///< A grid that scrolls down; 0 for one row that scrolls sideways.
        bool centred = false; ///< A row that is shorter than its place stands in the middle of it.
        bool follows = false; ///< It scrolls to each new icon.
    };

    /// Takes the place and the size of a layout's placeholder.
    static Ref<RewardIcons> over(const Ref<DisplayObject>& place, Style style);
    explicit RewardIcons(Style style);

    /// Appends icons. `done` runs when the last of them stands still.
    void show(const std::vector<Ref<PackUnitDto>>& units, std::function<void()> done = {});

private:
    void popIn(const Ref<PackUnitDto>& unit, int total);
    Point centreOf(int index, int total, double side) const;

    Style style_;
};

} // namespace zizod
