/*
 * Finds the dot among the host's children by its name, and builds it only when it is first
 * switched on.
 */
#include "ui/red_dot.h"

#include "ui/builder/common_uis.h"

namespace zizod {
namespace {

constexpr auto dotName = "noticeTip";

Ref<DisplayObject> addDot(Container& host) {
    const auto dot = CommonUIs::createUI(dotName);
    if (!dot) return {};
    // Measured before the dot is added, so that the dot doesn't widen the bounds it is placed by.
    const Rect around = host.ownBounds();
    dot->name(dotName);
    dot->touchable(false);
    // On a host 100 wide at 0,0 a dot of 20 by 20 lands at 85,-5.
    dot->place(around.x + around.width - dot->width() * 0.75, around.y - dot->height() * 0.25);
    host.add(dot);
    return dot;
}

} // namespace

void redDot(Ref<Container> host, bool on, std::optional<Point> at) {
    if (!host) return;
    auto dot = host->find(dotName);
    if (!dot && on) dot = addDot(*host);
    if (!dot) return;
    dot->visible(on);
    if (at) dot->place(at->x, at->y);
}

} // namespace zizod
