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
    explicit Sheet(ScrollBox* box) : box_(box) {}

private:
    void childrenChanged() override {
        // Rows that `arrange` itself adds or removes must not mark the content stale again. The
        // qualified call passes by an override such as `List` has, whose own work is not meant for
        // every child that comes or goes.
        if (const auto owner = box_.lock(); owner && !owner->arranging_) owner->ScrollBox::relayout();
    }

    Weak<ScrollBox> box_;
};

namespace {

constexpr double barMargin = 4, shortestThumb = 32;

/// Where a thumb begins and how long it is, in a box of that length.
std::pair<double, double> thumbSpan(const ScrollAxis& axis, double length) {
    const double track = length - 2 * barMargin;
    // The thumb takes the share of the track that the box has of the content, and shrinks by the
    // distance beyond an end. In a box of 208 the track is 200; with an end of 208 the thumb is
    // 100 long, and 90 when pulled 10 too far.
    const double size = std::max(shortestThumb, track * length / (length + axis.end) - std::abs(axis.beyond()));
    // Divides by the end, so this may be asked just for an axis that scrolls.
    return {barMargin + (track - size) * axis.kept(axis.position) / axis.end, size};
}

} // namespace

ScrollBox::ScrollBox() : window_(make<Container>()), sheet_(make<Sheet>(this)) {
    // The window clips and the sheet moves within it. The thumbs become children of the box
    // itself, so they stay put.
    window_->add(sheet_);
    add(window_);
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    addEventListener(scope(), "wheel", [this](WheelEvent& wheel) { wheeled(wheel); });
    addEventListener(scope(), "removedFromStage", [this] { fingerUp(); });
}

void ScrollBox::relayout() {
    // `invalidate` alone would let `arrange` return the extent it already has.
    contentStale_ = true;
    invalidate();
}

void ScrollBox::flow(Flow next) {
    // The axes are switched when the direction changes or a free flow ends. Another flow in the
    // same direction keeps them as they were set.
    if (next.kind != Flow::free && (childFlow_.kind == Flow::free || next.sideways() != childFlow_.sideways())) {
        axisX_.on = next.sideways();
        axisY_.on = !next.sideways();
    }
    childFlow_ = next;
    relayout();
}

void ScrollBox::pages(bool on) {
    paged_ = on;
    relayout();
}

void ScrollBox::bars(Bars mode) {
    barMode_ = mode;
    const auto thumb = [mode](const Theme::Maker& maker) -> Ref<DisplayObject> {
        if (mode == Bars::none) return nullptr;
        const auto made = Theme::skin(maker);
        // Touches must reach the content beneath. A floating thumb starts unseen until `fadeBars`
        // shows it.
        made->touchable(false);
        made->alpha(mode == Bars::always ? 1 : 0);
        return made;
    };
    replacePart(thumbX_, thumb(Theme::get().thumbAcross), count());
    replacePart(thumbY_, thumb(Theme::get().thumbDown), count());
}

Point ScrollBox::arrange() {
    // The flag is cleared in either case; the old extent serves if nothing was stale and the
    // viewport is the same.
    if (!std::exchange(contentStale_, false) && arrangedFor_ == viewport()) return extent_;
    arrangedFor_ = viewport();
    const auto& children = sheet_->children();
    // In a free flow the children stay where the caller put them, and the extent reaches their
    // farthest edges plus the right and bottom margins.
    if (childFlow_.kind == Flow::free) {
        const Rect all = sheet_->ownBounds();
        return {all.right() + childFlow_.right, all.bottom() + childFlow_.bottom};
    }

    std::vector<Point> sizes;
    Point largest;
    for (const auto& child : children) {
        const Point size = sizes.emplace_back(roomFor(child));
        largest = {std::max(largest.x, size.x), std::max(largest.y, size.y)};
    }
    FlowGrid grid({childFlow_, viewport(), largest, sheet_->count(), paged_});
    // The grid hears all sizes before it is asked for the first place.
    for (int i = 0; i < sheet_->count(); ++i) grid.measure(i, sizes[i]);
    for (int i = 0; i < sheet_->count(); ++i) {
        const Point at = grid.place(i, sizes[i]);
        children[i]->place(at.x, at.y);
    }
    return grid.extent();
}

void ScrollBox::layout() {
    settle();
    // `settle` calls the overridable `arrange`, which may run a caller's code and so end this box.
    if (disposed()) return;
    stretchSkin(background_, ownBounds());
    window_->clipRect(ownBounds());
    // On whole pixels, where text is sharp.
    const double pixels = Stage::get().contentScale();
    // At a scale of 2, a position of 10.3 is drawn at 10.5. The axis keeps its exact value, so
    // roundings do not add up.
    sheet_->place(-std::round(axisX_.position * pixels) / pixels, -std::round(axisY_.position * pixels) / pixels);
    placeBars();
    // Comes last, so that listeners find the sheet and the thumbs in their new places.
    report();
}

/// Arranging may find rows of other sizes than expected, which moves the end and with it the position.
void ScrollBox::settle() {
    constexpr int mostPasses = 10;
    // Taken out at once, so a jump is made in one layout, and one asked for meanwhile waits for
    // the next. The goal is worked out anew in each pass, as sizes become known.
    const auto goal = std::exchange(jump_, nullptr);
    for (int pass = 0; pass < mostPasses; ++pass) {
        const Point before = position(), size = viewport();
        arranging_ = true;
        extent_ = arrange();
        arranging_ = false;
        Point last{extent_.x - width(), extent_.y - height()};
        // The last page may be partly empty yet starts on a full page length: 850 units in pages
        // of 300 make 3 pages and an end of 600, not 550.
        if (paged_) (pagesSideways() ? last.x : last.y) = (pageCount() - 1) * pageLength();
        axisX_.endAt(last.x);
        axisY_.endAt(last.y);
        if (goal)
            moveTo(goal());
        else if (!scrollingNow_)
            moveTo(position());
        // Settled once a pass moves neither the position nor the viewport. The limit on passes
        // stops sizes that would keep changing each other.
        if (position() == before && viewport() == size) break;
    }
}

void ScrollBox::placeBars() {
    // `bars` makes or drops both thumbs together, so one test does for the two.
    if (!thumbX_) return;
    thumbX_->visible(axisX_.scrolls());
    thumbY_->visible(axisY_.scrolls());
    if (axisX_.scrolls()) {
        const auto [start, length] = thumbSpan(axisX_, width());
        thumbX_->width(length);
        thumbX_->place(start, height() - barMargin - thumbX_->height());
    }
    if (axisY_.scrolls()) {
        const auto [start, length] = thumbSpan(axisY_, height());
        thumbY_->height(length);
        thumbY_->place(barOnLeft_ ? barMargin : width() - barMargin - thumbY_->width(), start);
    }
}

void ScrollBox::fadeBars(double alpha) {
    if (barMode_ != Bars::floating) return;
    for (const auto& thumb : {thumbX_, thumbY_}) {
        // A fade still running would pull the alpha against the new one.
        FrameClock::get().removeTweens(thumb);
        tween(scope(), thumb, alpha > 0 ? 0.1 : 0.4).fadeTo(alpha);
    }
}

void ScrollBox::report() {
    // Compares with the position last reported, so a layout without movement posts no "scroll".
    if (std::exchange(reported_, position()) != position()) {
        if (!std::exchange(startReported_, true)) {
            fadeBars(1);
            dispatchEventWith("scrollStart");
        }
        dispatchEventWith("scroll");
    }
    // The end is held back while the box glides, a begun drag is held still or a jump is pending.
    if (!startReported_ || inMotion() || (drag_ && drag_->begun) || jump_) return;
    // Cleared before the event, so that a listener that scrolls again gets a new "scrollStart".
    startReported_ = false;
    fadeBars(0);
    dispatchEventWith("scrollEnd");
}

bool ScrollBox::pagesSideways() const {
    // A free flow has no direction of its own, so it pages sideways if that axis is on and the
    // content is wider than the box.
    return childFlow_.kind == Flow::free ? axisX_.on && extent_.x > width() : childFlow_.sideways();
}

// At least 1, as others divide by it even when the box has no size yet.
double ScrollBox::pageLength() const { return std::max(1.0, pagesSideways() ? width() : height()); }

int ScrollBox::page() const {
    const double at = pagesSideways() ? axisX_.position : axisY_.position;
    // The nearest page counts: 460 in pages of 300 is page 2, counted from 0. Clamping covers
    // positions beyond the ends.
    return std::clamp(static_cast<int>(std::lround(at / pageLength())), 0, pageCount() - 1);
}

int ScrollBox::pageCount() const {
    // Less than a unit that hangs over is no page.
    return std::max(1, static_cast<int>(std::ceil(((pagesSideways() ? extent_.x : extent_.y) - 1) / pageLength())));
}

} // namespace zizod
