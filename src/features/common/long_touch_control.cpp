/*
 * Turns a touch on a registered target into repeated steps. The stage listener and the timer both
 * hang on press_, so that renewing it in forget() ends them together.
 */
#include "features/common/long_touch_control.h"

#include "display/stage.h"
#include "platform/loop.h"

namespace zizod {
namespace {

constexpr Ms REPEAT_INTERVAL{100};

} // namespace

void LongTouchControl::addTouchTarget(Ref<DisplayObject> target) {
    target->setEventListener(scope(), "touch", [this, own = target.get()](TouchEvent& touch) { touched(*own, touch); });
}

void LongTouchControl::touched(DisplayObject& target, TouchEvent& touch) {
    if (holding()) return follow(touch);
    if (touch.phase != Phase::began) return;
    target_ = &target;
    if (steps_.began && steps_.began() && !disposed()) hold(touch);
}

void LongTouchControl::hold(TouchEvent& touch) {
    finger_ = touch.id;
    touch.claim(touchTarget());
    // The stage gets the rest of a touch whose target has left it.
    Stage::get().addEventListener(press_, "touch", [this](TouchEvent& later) { follow(later); });
    repeating_ = Loop::get().every(press_, REPEAT_INTERVAL, [this] {
        const auto target = touchTarget();
        target && target->onStage() ? steps_.touching() : stop();
    });
    // Comes last, since a step may call forget() and must find the listener and the timer already
    // set up to end them.
    steps_.touching();
}

void LongTouchControl::follow(TouchEvent& touch) {
    if (touch.id != finger_ || touch.phase != Phase::ended) return;
    // Clears the finger before `ended` runs, so the same lift arriving through both target and
    // stage counts once.
    forget();
    if (steps_.ended) steps_.ended();
}

void LongTouchControl::forget() {
    finger_.reset();
    press_.renew();
}

} // namespace zizod
