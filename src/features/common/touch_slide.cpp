/*
 * Turns the touch events of one object into left and right slide events. A press is remembered
 * from its start until it ends, is used up by a swipe or is dropped because the list scrolls or
 * sliding is off. With a list, the selection has to move before an event goes out.
 */
#include "features/common/touch_slide.h"

#include <cmath>

namespace zizod {
namespace {

constexpr double DISTANCE = 100, SCROLL_SECONDS = 0.3;

} // namespace

TouchSlide::TouchSlide(Ref<DisplayObject> target, Ref<List> list) : list_(std::move(list)) {
    target->addEventListener(scope(), "touch", [this, own = target.get()](TouchEvent& touch) { touched(touch, *own); });
}

void TouchSlide::onSlide(Scope& owner, std::function<void(int)> step) {
    addEventListener(owner, SLIDE_LEFT, [step] { step(1); });
    addEventListener(owner, SLIDE_RIGHT, [step] { step(-1); });
}

void TouchSlide::touched(TouchEvent& touch, DisplayObject& target) {
    if (!enabled_ || (list_ && list_->isScrolling())) return press_.reset();
    if (touch.phase == Phase::began) press_ = {touch.id, touch.at.x};
    if (!press_ || press_->finger != touch.id) return;
    if (touch.phase == Phase::ended) return press_.reset();

    const double moved = touch.at.x - press_->x;
    if (std::abs(moved) <= DISTANCE) return;
    // Forgotten before the claim, so that one press can't count twice, even if the claim fails.
    press_.reset();
    // A wide button under the finger must not take the swipe for a tap.
    if (!touch.claim(&target)) return;
    // From x 300 to 180 the finger moved -120: the selection goes up by 1 and SLIDE_LEFT follows.
    if (moveSelection(moved > 0 ? -1 : 1)) dispatchEventWith(moved > 0 ? SLIDE_RIGHT : SLIDE_LEFT);
}

bool TouchSlide::moveSelection(int by) {
    if (!list_) return true;
    const int index = list_->selectedIndex() + by;
    if (index < 0 || index >= list_->rowCount()) return false;
    list_->selectedIndex(index);
    list_->scrollToRow(index, SCROLL_SECONDS);
    return true;
}

} // namespace zizod
