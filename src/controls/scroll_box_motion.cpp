// How a scroll box moves: by finger, wheel and code.
#include "controls/scroll_box.h"

#include "display/stage.h"
#include "display/tween.h"
#include "platform/loop.h"

#include <cmath>

namespace zizod {

namespace {

// Distances are in the box's own units and speeds in such units a second, because touch points go
// through `fromStage` before they are measured.
constexpr double dragThreshold = 12, fastestGlide = 6000, pageFlickSpeed = 300, wheelNotch = 110;
/// Who touches a list that glides more slowly means the row under his finger.
constexpr double slowGlide = 150;
constexpr double pageTurnSeconds = 0.3, wheelSeconds = 0.18;
// Moves less than 8 ms apart are gathered into one sample, as so short a time makes the speed
// jumpy. A finger that has rested longer than 100 ms has lost its earlier speed.
constexpr Ms shortestSample{8}, standstill{100};

bool almostStill(const ScrollAxis& axis) { return std::abs(axis.velocity) < slowGlide && axis.beyond() == 0; }

} // namespace

bool ScrollBox::scrolling(Ref<DisplayObject> inside) {
    for (; inside; inside = inside->parent()) {
        const auto box = as<ScrollBox>(inside);
        if (!box || !box->isScrolling()) continue;
        // A journey or a begun drag counts however slow it is; a glide counts only while an axis
        // is fast or beyond its range.
        const bool held = box->journey_ || (box->drag_ && box->drag_->begun);
        if (held || !almostStill(box->axisX_) || !almostStill(box->axisY_)) return true;
    }
    return false;
}

void ScrollBox::draggable(bool on) {
    byHand_ = on;
    if (!on) fingerUp();
}

void ScrollBox::touched(TouchEvent& touch) {
    if (touch.phase == Phase::began) return fingerDown(touch);
    if (!drag_ || drag_->finger != touch.id) return;
    if (touch.phase == Phase::moved) return fingerMoved(touch);
    if (touch.cancelled) drag_->velocity = {};
    fingerUp();
}

void ScrollBox::fingerDown(TouchEvent& touch) {
    // A new finger ends the drag of the one before, so there is one `drag_` and one set of
    // listeners at a time.
    fingerUp();
    if (!byHand_ || !isEnabled()) return;
    ScrollBox::relayout();
    const Point at = fromStage(touch.at);
    drag_ = Drag{.finger = touch.id, .last = at, .lastMove = Loop::get().now(), .measuredFrom = at, .page = page()};
    // The row under the finger may scroll out of sight and leave the stage, which then gets the rest of the touch.
    Stage::get().addEventListener(watching_, "touch", [this](TouchEvent& rest) {
        // Touches on objects bubble up to the stage too. Only those aimed at the stage itself are
        // taken here, or a move would count twice.
        if (rest.target == rest.currentTarget && rest.phase != Phase::began) touched(rest);
    });
    // A row may keep the end of its touch from the list, so as not to be tapped.
    touch.object()->addEventListener(watching_, "touch", [this](TouchEvent& rest) {
        if (rest.phase == Phase::ended) touched(rest);
    });
    if (!inMotion()) return;
    // A slow glide stops under the finger and leaves the touch unclaimed, so the row can still
    // have it. A faster glide or a journey is caught by claiming at once, with no threshold to
    // cross.
    if (!journey_ && almostStill(axisX_) && almostStill(axisY_)) {
        axisX_.velocity = axisY_.velocity = 0;
        scrollingNow_ = false;
        invalidate();
    } else if (touch.claim(this)) {
        beginDrag();
    }
}

// Expects `drag_` to be set. The frame clock is started already here, but `advanceTime` waits
// until the finger is up and then carries the glide.
void ScrollBox::beginDrag() {
    drag_->begun = true;
    journey_.reset();
    axisX_.velocity = axisY_.velocity = 0;
    startMotion();
}

void ScrollBox::fingerMoved(TouchEvent& touch) {
    const Point at = fromStage(touch.at), pulled{drag_->last.x - at.x, drag_->last.y - at.y};
    if (!drag_->begun) {
        // `last` stays where the finger came down until the drag begins, so `pulled` is the whole
        // way: from x = 100 to 88 makes 12, just enough.
        const bool farEnough = (axisX_.scrolls() && std::abs(pulled.x) >= dragThreshold) ||
                               (axisY_.scrolls() && std::abs(pulled.y) >= dragThreshold);
        if (!farEnough) return;
        if (!touch.claim(this)) return fingerUp();
        beginDrag();
    }
    drag_->last = at;
    axisX_.drag(pulled.x);
    axisY_.drag(pulled.y);
    invalidate();

    const Ms now = Loop::get().now(), since = now - drag_->lastMove;
    if (since < shortestSample) return;
    const double seconds = std::chrono::duration<double>(since).count();
    // The first sample and one after a rest count whole, later ones by 0.6: 1000 followed by 500
    // gives 700.
    const double weight = drag_->velocity == Point{} || since > standstill ? 1 : 0.6;
    drag_->velocity = {std::lerp(drag_->velocity.x, (drag_->measuredFrom.x - at.x) / seconds, weight),
                       std::lerp(drag_->velocity.y, (drag_->measuredFrom.y - at.y) / seconds, weight)};
    drag_->measuredFrom = at;
    drag_->lastMove = now;
}

void ScrollBox::fingerUp() {
    watching_.renew();
    const auto over = std::exchange(drag_, std::nullopt);
    if (!over || !over->begun) return;
    invalidate();

    const Point speed = Loop::get().now() - over->lastMove > standstill ? Point{} : over->velocity;
    if (paged_) {
        const double flick = pagesSideways() ? speed.x : speed.y;
        // A flick turns a page only if the drag hasn't done so: begun on page 2 and still there, a
        // speed of 400 leads to 3, but if `page()` is 3 already it stays 3.
        const bool turns = page() == over->page && std::abs(flick) >= pageFlickSpeed;
        return scrollToPage(page() + (turns ? (flick > 0 ? 1 : -1) : 0), pageTurnSeconds);
    }
    if (axisX_.scrolls()) axisX_.velocity = std::clamp(speed.x, -fastestGlide, fastestGlide);
    if (axisY_.scrolls()) axisY_.velocity = std::clamp(speed.y, -fastestGlide, fastestGlide);
}

void ScrollBox::wheeled(WheelEvent& wheel) {
    if (!byHand_ || !isEnabled() || drag_ || !(axisX_.scrolls() || axisY_.scrolls())) return;
    wheel.stopPropagation();
    // Most mice have one wheel, which then serves a box that scrolls sideways.
    const Point notches =
        axisY_.scrolls() ? Point{axisX_.scrolls() ? wheel.dx : 0, wheel.dy} : Point{wheel.dx + wheel.dy, 0};
    if (paged_) {
        if (!journey_) scrollToPage(page() + (notches.x + notches.y > 0 ? 1 : -1), pageTurnSeconds);
        return;
    }
    // Counts on from the goal of a running journey, so quick notches add up: two from 0 lead to
    // 220 in a long list, wherever the first has got to.
    const Point from = journey_ ? journey_->goal() : position();
    scrollToPosition(axisX_.kept(from.x) + notches.x * wheelNotch, axisY_.kept(from.y) + notches.y * wheelNotch,
                     wheelSeconds);
}

void ScrollBox::scrollToPosition(double x, double y, double seconds) {
    scrollTo([=] { return Point{x, y}; }, seconds);
}

void ScrollBox::scrollToEnd(double seconds) {
    scrollTo([this] { return Point{axisX_.on ? axisX_.end : 0, axisY_.on ? axisY_.end : 0}; }, seconds);
}

void ScrollBox::scrollToPage(int index, double seconds) {
    scrollTo(
        [this, index] {
            return pagesSideways() ? Point{index * width(), 0} : Point{0, index * height()};
        },
        seconds);
}

void ScrollBox::scrollTo(std::function<Point()> place, double seconds) {
    axisX_.velocity = axisY_.velocity = 0;
    invalidate();
    if (seconds > 0) {
        journey_ = Journey{.goal = std::move(place), .from = position(), .seconds = seconds};
        return startMotion();
    }
    journey_.reset();
    jump_ = std::move(place);
    moveTo(jump_());
}

void ScrollBox::stopScrolling() {
    watching_.renew();
    drag_.reset();
    scrollToPosition(axisX_.position, axisY_.position);
}

void ScrollBox::moveTo(Point place) {
    axisX_.position = axisX_.kept(place.x);
    axisY_.position = axisY_.kept(place.y);
}

void ScrollBox::shift(Point by) {
    axisX_.position += by.x;
    axisY_.position += by.y;
    // The start moves along, or the next step of the journey would interpolate from the old place
    // and jump.
    if (journey_) journey_->from = {journey_->from.x + by.x, journey_->from.y + by.y};
}

bool ScrollBox::inMotion() const { return scrollingNow_ && (journey_ || axisX_.moving() || axisY_.moving()); }

void ScrollBox::startMotion() {
    scrollingNow_ = true;
    FrameClock::get().add(scope(), *this);
}

void ScrollBox::advanceTime(double seconds) {
    if (drag_ && drag_->begun) return;
    // The frame after the one that ended the motion comes here, which keeps `isScrolling` true for
    // that long.
    if (!inMotion()) {
        scrollingNow_ = false;
        return FrameClock::get().remove(*this);
    }
    invalidate();
    if (!journey_) {
        axisX_.glide(seconds);
        return axisY_.glide(seconds);
    }
    journey_->elapsed += seconds;
    // `scrollTo` takes the goal by value, so the copy outlives the `journey_` it resets.
    if (journey_->elapsed >= journey_->seconds) return scrollTo(journey_->goal, 0);
    const Point goal = journey_->goal();
    const double share = eased(Ease::easeOut, journey_->elapsed / journey_->seconds);
    axisX_.position = std::lerp(journey_->from.x, axisX_.kept(goal.x), share);
    axisY_.position = std::lerp(journey_->from.y, axisY_.kept(goal.y), share);
}

} // namespace zizod
