// What a scroll box shows. How it moves is in scroll_box_motion.cpp.
#include "controls/scroll_box.h"

#include "controls/flow_grid.h"
#include "controls/theme.h"
#include "display/stage.h"
#include "display/tween.h"

#include <cmath>

namespace zizod {

/// The content, which tells its box of children that come and go.
class ScrollBox::Sheet : public Container {
public:
    explicit Sheet(ScrollBox* box) : box(box) {}

private:
    void childrenChanged() override {
        if (const auto owner = box.lock(); owner && !owner->arranging) owner->ScrollBox::relayout();
    }

    Weak<ScrollBox> box;
};

namespace {

constexpr double barMargin = 4, shortestThumb = 32;

/// Where a thumb begins and how long it is, in a box of that length.
std::pair<double, double> thumbSpan(const ScrollAxis& axis, double length) {
    const double track = length - 2 * barMargin;
    const double size = std::max(shortestThumb, track * length / (length + axis.end) - std::abs(axis.beyond()));
    return {barMargin + (track - size) * axis.kept(axis.position) / axis.end, size};
}

}

ScrollBox::ScrollBox() : window(make<Container>()), sheet(make<Sheet>(this)) {
    window->add(sheet);
    add(window);
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    addEventListener(scope(), "wheel", [this](WheelEvent& wheel) { wheeled(wheel); });
    addEventListener(scope(), "removedFromStage", [this] { fingerUp(); });
}

void ScrollBox::relayout() {
    contentStale = true;
    invalidate();
}

void ScrollBox::flow(Flow next) {
    if (next.kind != Flow::free && (childFlow.kind == Flow::free || next.sideways() != childFlow.sideways())) {
        axisX.on = next.sideways();
        axisY.on = !next.sideways();
    }
    childFlow = next;
    relayout();
}

void ScrollBox::pages(bool on) {
    paged = on;
    relayout();
}

void ScrollBox::bars(Bars mode) {
    barMode = mode;
    const auto thumb = [mode](const Theme::Maker& maker) -> Ref<DisplayObject> {
        if (mode == Bars::none) return nullptr;
        const auto made = Theme::skin(maker);
        made->touchable(false);
        made->alpha(mode == Bars::always ? 1 : 0);
        return made;
    };
    replacePart(thumbX, thumb(Theme::get().thumbAcross), count());
    replacePart(thumbY, thumb(Theme::get().thumbDown), count());
}

Point ScrollBox::arrange() {
    if (!std::exchange(contentStale, false) && arrangedFor == viewport()) return extent;
    arrangedFor = viewport();
    const auto& children = sheet->children();
    if (childFlow.kind == Flow::free) {
        const Rect all = sheet->ownBounds();
        return {all.right() + childFlow.right, all.bottom() + childFlow.bottom};
    }

    std::vector<Point> sizes;
    Point largest;
    for (const auto& child : children) {
        const Point size = sizes.emplace_back(extentOf(child));
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }
    FlowGrid grid({childFlow, viewport(), largest, sheet->count(), paged});
    for (int i = 0; i < sheet->count(); ++i) grid.measure(i, sizes[i]);
    for (int i = 0; i < sheet->count(); ++i) {
        const Point at = grid.place(i, sizes[i]);
        children[i]->place(at.x, at.y);
    }
    return grid.extent();
}

void ScrollBox::layout() {
    settle();
    if (disposed()) return;
    stretchSkin(background, ownBounds());
    window->clipRect(ownBounds());
    // On whole pixels, where text is sharp.
    const double pixels = Stage::get().contentScale();
    sheet->place(-std::round(axisX.position * pixels) / pixels, -std::round(axisY.position * pixels) / pixels);
    placeBars();
    report();
}

/// Arranging may find rows of other sizes than expected, which moves the end and with it the position.
void ScrollBox::settle() {
    constexpr int mostPasses = 10;
    const auto goal = std::exchange(jump, nullptr);
    for (int pass = 0; pass < mostPasses; ++pass) {
        const Point before = position(), size = viewport();
        arranging = true;
        extent = arrange();
        arranging = false;
        axisX.end = std::max(0.0, extent.x - width());
        axisY.end = std::max(0.0, extent.y - height());
        if (paged) (pagesSideways() ? axisX : axisY).end = (pageCount() - 1) * pageLength();
        if (goal)
            moveTo(goal());
        else if (!scrollingNow)
            moveTo(position());
        if (position() == before && viewport() == size) break;
    }
}

void ScrollBox::placeBars() {
    if (!thumbX) return;
    thumbX->visible(axisX.scrolls());
    thumbY->visible(axisY.scrolls());
    if (axisX.scrolls()) {
        const auto [start, length] = thumbSpan(axisX, width());
        thumbX->width(length);
        thumbX->place(start, height() - barMargin - thumbX->height());
    }
    if (axisY.scrolls()) {
        const auto [start, length] = thumbSpan(axisY, height());
        thumbY->height(length);
        thumbY->place(width() - barMargin - thumbY->width(), start);
    }
}

void ScrollBox::fadeBars(double alpha) {
    if (barMode != Bars::floating) return;
    for (const auto& thumb : {thumbX, thumbY}) {
        FrameClock::get().removeTweens(thumb);
        tween(scope(), thumb, alpha > 0 ? 0.1 : 0.4).fadeTo(alpha);
    }
}

void ScrollBox::report() {
    if (std::exchange(reported, position()) != position()) {
        if (!std::exchange(startReported, true)) {
            fadeBars(1);
            dispatchEventWith("scrollStart");
        }
        dispatchEventWith("scroll");
    }
    if (!startReported || inMotion() || (drag && drag->begun) || jump) return;
    startReported = false;
    fadeBars(0);
    dispatchEventWith("scrollEnd");
}

bool ScrollBox::pagesSideways() const {
    return childFlow.kind == Flow::free ? axisX.on && extent.x > width() : childFlow.sideways();
}

double ScrollBox::pageLength() const { return std::max(1.0, pagesSideways() ? width() : height()); }

int ScrollBox::page() const {
    const double at = pagesSideways() ? axisX.position : axisY.position;
    return std::clamp(static_cast<int>(std::lround(at / pageLength())), 0, pageCount() - 1);
}

int ScrollBox::pageCount() const {
    // Less than a unit that hangs over is no page.
    return std::max(1, static_cast<int>(std::ceil(((pagesSideways() ? extent.x : extent.y) - 1) / pageLength())));
}

bool ScrollBox::scrolling(Ref<DisplayObject> inside) {
    for (; inside; inside = inside->parent())
        if (const auto box = as<ScrollBox>(inside); box && box->isScrolling()) return true;
    return false;
}

}
