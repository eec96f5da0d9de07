/*
 * Lets reward icons pop into a scroll box one after another. show() plans a timer for each unit,
 * popIn() makes the icon and runs its two tweens, and centreOf() works out where it stands. The
 * icons already in the content serve as the index of the next one, so the order of the timers is
 * the order of the places.
 */
#include "features/common/reward_icons.h"

#include "controls/parts.h"
#include "display/tween.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double firstAfter = 0.1, secondsApart = 0.15, shrinkSeconds = 0.1, growSeconds = 0.05;

} // namespace

Ref<RewardIcons> RewardIcons::over(const Ref<DisplayObject>& place, Style style) {
    const auto icons = make<RewardIcons>(style);
    putOver(*icons, *place);
    place->parent()->add(icons);
    place->visible(false);
    return icons;
}

RewardIcons::RewardIcons(Style style) : style_(style) {
    name("rewards");
    scrollsX(style.columns == 0);
    scrollsY(style.columns > 0);
    elastic(true);
}

void RewardIcons::show(const std::vector<Ref<PackUnitDto>>& units, std::function<void()> done) {
    const auto shown = present(units);
    // The final number is fixed before the first icon appears, so a centred row does not shift
    // while it fills.
    const int total = content().count() + int(shown.size());
    double wait = firstAfter;
    for (const auto& unit : shown) {
        after(scope(), wait, [this, unit, total] { popIn(unit, total); });
        wait += secondsApart;
    }
    // Three units pop in at 0.1, 0.25 and 0.4, and `done` runs at 0.55. The last icon needs 0.1 +
    // 0.05 seconds, so it has just finished. The four timings must be changed together. Without
    // units `done` still runs, after 0.1.
    if (done) after(scope(), wait, std::move(done));
}

void RewardIcons::popIn(const Ref<PackUnitDto>& unit, int total) {
    const auto icon = showIcon(nullptr, unit, {.info = true});
    const Point centre = centreOf(content().count(), total, icon->width());
    icon->alignPivot();
    icon->place(centre.x, centre.y);
    icon->scale(1.5);
    content().add(icon);

    const auto grow = makeTween(scope(), icon, growSeconds);
    // The icon falls from 1.5 to 0.5 and then grows to 1. The layout is renewed at full size, and
    // before the scrolling, which needs the new end.
    grow->scaleTo(1, 1).onEnd([this] {
        relayout();
        if (style_.follows) scrollToEnd();
    });
    tween(scope(), icon, shrinkSeconds).scaleTo(0.5, 0.5).next(grow);
}

Point RewardIcons::centreOf(int index, int total, double side) const {
    // Distance from one centre to the next. In a grid of 4 columns index 5 falls in column 1 of
    // row 1, both counted from 0.
    const double pitch = side + style_.gap;
    if (style_.columns > 0)
        return {side / 2 + index % style_.columns * pitch, side / 2 + index / style_.columns * pitch};
    // The last icon has no gap after it, so one is given back. A width of 500 with three icons of
    // 100 and a gap of 20 leaves 160, and the first centre is at 130. A row too long for the width
    // starts at the left edge.
    const double spare = style_.centred ? std::max(0.0, width() - total * pitch + style_.gap) : 0;
    return {(spare + side) / 2 + index * pitch, height() / 2};
}

} // namespace zizod
