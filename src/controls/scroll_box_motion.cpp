// How a scroll box moves: by finger, wheel and code.
#include "controls/scroll_box.h"

#include "display/stage.h"
#include "display/tween.h"
#include "platform/loop.h"

#include <cmath>

namespace zizod {

namespace {

constexpr double dragThreshold = 12, fastestGlide = 6000, pageFlickSpeed = 300, wheelNotch = 110;
constexpr double pageTurnSeconds = 0.3, wheelSeconds = 0.18;
constexpr Ms shortestSample{8}, standstill{100};

}

void ScrollBox::draggable(bool on) {
    byHand = on;
    if (!on) fingerUp();
}

void ScrollBox::touched(TouchEvent& touch) {
    if (drag && drag->finger != touch.id) return;
    if (touch.phase == Phase::began) return fingerDown(touch);
    if (!drag) return;
    if (touch.phase == Phase::moved) return fingerMoved(touch);
    if (touch.cancelled) drag->velocity = {};
    fingerUp();
}

void ScrollBox::fingerDown(TouchEvent& touch) {
    fingerUp();
    if (!byHand || !isEnabled()) return;
    ScrollBox::relayout();
    const Point at = fromStage(touch.at);
    drag = Drag{.finger = touch.id, .last = at, .lastMove = Loop::get().now(), .measuredFrom = at, .page = page()};
    // The row under the finger may scroll out of sight and leave the stage, which then gets the rest of the touch.
    stageWatch = Stage::get().addEventListener(scope(), "touch", [this](TouchEvent& rest) {
        if (rest.target == rest.currentTarget) touched(rest);
    });
    if (inMotion() && touch.claim(this)) beginDrag();
}

void ScrollBox::beginDrag() {
    drag->begun = true;
    journey.reset();
    axisX.velocity = axisY.velocity = 0;
    startMotion();
}

void ScrollBox::fingerMoved(TouchEvent& touch) {
    const Point at = fromStage(touch.at), pulled{drag->last.x - at.x, drag->last.y - at.y};
    if (!drag->begun) {
        const bool farEnough = (axisX.scrolls() && std::abs(pulled.x) >= dragThreshold) ||
                               (axisY.scrolls() && std::abs(pulled.y) >= dragThreshold);
        if (!farEnough) return;
        if (!touch.claim(this)) return fingerUp();
        beginDrag();
    }
    drag->last = at;
    axisX.drag(pulled.x);
    axisY.drag(pulled.y);
    invalidate();

    const Ms now = Loop::get().now(), since = now - drag->lastMove;
    if (since < shortestSample) return;
    const double seconds = std::chrono::duration<double>(since).count();
    const double weight = drag->velocity == Point{} || since > standstill ? 1 : 0.6;
    drag->velocity = {std::lerp(drag->velocity.x, (drag->measuredFrom.x - at.x) / seconds, weight),
                      std::lerp(drag->velocity.y, (drag->measuredFrom.y - at.y) / seconds, weight)};
    drag->measuredFrom = at;
    drag->lastMove = now;
}

void ScrollBox::fingerUp() {
    stageWatch.cancel();
    const auto over = std::exchange(drag, std::nullopt);
    if (!over || !over->begun) return;
    invalidate();

    const Point speed = Loop::get().now() - over->lastMove > standstill ? Point{} : over->velocity;
    if (paged) {
        const double flick = pagesSideways() ? speed.x : speed.y;
        const bool turns = page() == over->page && std::abs(flick) >= pageFlickSpeed;
        return scrollToPage(page() + (turns ? (flick > 0 ? 1 : -1) : 0), pageTurnSeconds);
    }
    if (axisX.scrolls()) axisX.velocity = std::clamp(speed.x, -fastestGlide, fastestGlide);
    if (axisY.scrolls()) axisY.velocity = std::clamp(speed.y, -fastestGlide, fastestGlide);
}

void ScrollBox::wheeled(WheelEvent& wheel) {
    if (!byHand || !isEnabled() || drag || !(axisX.scrolls() || axisY.scrolls())) return;
    wheel.stopPropagation();
    // Most mice have one wheel, which then serves a box that scrolls sideways.
    const Point notches = axisY.scrolls() ? Point{axisX.scrolls() ? wheel.dx : 0, wheel.dy} : Point{wheel.dx + wheel.dy, 0};
    if (paged) {
        if (!journey) scrollToPage(page() + (notches.x + notches.y > 0 ? 1 : -1), pageTurnSeconds);
        return;
    }
    const Point from = journey ? journey->goal() : position();
    scrollToPosition(axisX.kept(from.x) + notches.x * wheelNotch, axisY.kept(from.y) + notches.y * wheelNotch,
                     wheelSeconds);
}

void ScrollBox::scrollToPosition(double x, double y, double seconds) {
    scrollTo([=] { return Point{x, y}; }, seconds);
}

void ScrollBox::scrollToEnd(double seconds) {
    scrollTo([this] { return Point{axisX.on ? axisX.end : 0, axisY.on ? axisY.end : 0}; }, seconds);
}

void ScrollBox::scrollToPage(int index, double seconds) {
    scrollTo([this, index] { return pagesSideways() ? Point{index * width(), 0} : Point{0, index * height()}; }, seconds);
}

void ScrollBox::scrollTo(std::function<Point()> place, double seconds) {
    axisX.velocity = axisY.velocity = 0;
    invalidate();
    if (seconds > 0) {
        journey = Journey{.goal = std::move(place), .from = position(), .seconds = seconds};
        return startMotion();
    }
    journey.reset();
    jump = std::move(place);
    moveTo(jump());
}

void ScrollBox::stopScrolling() {
    stageWatch.cancel();
    drag.reset();
    scrollToPosition(axisX.position, axisY.position);
}

void ScrollBox::moveTo(Point place) {
    axisX.position = axisX.kept(place.x);
    axisY.position = axisY.kept(place.y);
}

void ScrollBox::shift(Point by) {
    axisX.position += by.x;
    axisY.position += by.y;
    if (journey) journey->from = {journey->from.x + by.x, journey->from.y + by.y};
}

bool ScrollBox::inMotion() const { return scrollingNow && (journey || axisX.moving() || axisY.moving()); }

void ScrollBox::startMotion() {
    scrollingNow = true;
    FrameClock::get().add(scope(), *this);
}

void ScrollBox::advanceTime(double seconds) {
    if (drag && drag->begun) return;
    if (!inMotion()) {
        scrollingNow = false;
        return FrameClock::get().remove(*this);
    }
    invalidate();
    if (!journey) {
        axisX.glide(seconds);
        return axisY.glide(seconds);
    }
    journey->elapsed += seconds;
    if (journey->elapsed >= journey->seconds) return scrollTo(journey->goal, 0);
    const Point goal = journey->goal();
    const double share = eased(Ease::easeOut, journey->elapsed / journey->seconds);
    axisX.position = std::lerp(journey->from.x, axisX.kept(goal.x), share);
    axisY.position = std::lerp(journey->from.y, axisY.kept(goal.y), share);
}

}
