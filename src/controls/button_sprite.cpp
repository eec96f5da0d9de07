/*
 * Turns touches into button behaviour. `touched` passes each one to `finger_`, from which `state`
 * is derived, and then starts or stops the long-press timer and handles a finished tap. Disabling
 * the button or taking it off the stage goes through `letGo`, so no press or timer outlives
 * either.
 */
#include "controls/button_sprite.h"

#include "controls/button_looks.h"
#include "controls/color_matrix.h"
#include "platform/loop.h"

#include <cmath>

namespace zizod {

ButtonSprite::ButtonSprite() {
    touchGroup(true);
    addEventListener(scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    addEventListener(scope(), "removedFromStage", [this] { letGo(); });
    addEventListener(scope(), "addedToStage", [this] {
        if (const auto named = find(DEFAULT_SELECT_OBJECT_NAME)) selectObject(named);
    });
}

Ref<Filter> ButtonSprite::createDisableFilter() { return greyFilter(); }

Ref<Filter> ButtonSprite::createDisableFilter2() {
    return Filter::colours(ColorMatrix().adjustBrightness(-40).adjustSaturation(-40).adjustContrast(-10).to20Array());
}

ButtonSprite::State ButtonSprite::state() const {
    if (!enabled_) return STATE_DISABLED;
    return finger_.state() == Finger::down ? STATE_DOWN : finger_.state() == Finger::hover ? STATE_HOVER : STATE_UP;
}

// Being disabled and being set grey are kept apart: `gray(false)` on a disabled button leaves it
// grey until it is enabled.
void ButtonSprite::gray(bool on) {
    grey_ = on;
    showGrey(*this, grey_ || !enabled_);
}

void ButtonSprite::isEnabled(bool on) {
    if (std::exchange(enabled_, on) == on) return;
    touchable(on);
    letGo();
    // Keeps the wish for grey as it is and works out the look again from the new `enabled_`.
    gray(grey_);
}

void ButtonSprite::isSelected(bool on) {
    if (std::exchange(selected_, on) == on) return;
    if (mark_) mark_->visible(on);
    tellGroup();
}

void ButtonSprite::selectObject(Ref<DisplayObject> object) {
    // The old mark is no longer steered from here, so it is left visible rather than stuck hidden.
    if (mark_) mark_->visible(true);
    mark_ = object;
    if (mark_) mark_->visible(selected_);
}

void ButtonSprite::longPressDuration(double seconds) {
    holdSeconds_ = seconds;
    if (seconds <= 0) longPress_.cancel();
}

void ButtonSprite::touched(TouchEvent& touch) {
    if (!enabled_) return;
    const auto before = finger_.state();
    const bool wasPressing = finger_.pressing(), tapped = finger_.follow(touch, *this);
    if (finger_.state() != before) changed();
    if (!finger_.pressing())
        longPress_.cancel();
    else if (!wasPressing)
        watchForLongPress();
    // `longPressed_` stays set until the next press begins, so letting go after a long press isn't
    // taken for a tap as well.
    if (!tapped || longPressed_) return;

    // Flipped before the events, so that their listeners read the new selection.
    if (tapFlips()) isSelected(!selected_);
    dispatchEventWith("triggered");
    dispatchEventWith("change");
}

void ButtonSprite::watchForLongPress() {
    longPressed_ = false;
    if (holdSeconds_ <= 0) return;
    // Seconds become whole milliseconds: 0.5 gives 500.
    longPress_ = Loop::get().after(scope(), Ms(std::lround(holdSeconds_ * 1000)), [this] {
        longPressed_ = true;
        dispatchEventWith(LONG_PRESS);
    });
}

void ButtonSprite::letGo() {
    finger_.drop();
    longPress_.cancel();
    changed();
}

void ButtonSprite::render(Painter& painter) {
    if (state() == STATE_DOWN) return renderPressed(*this, painter);
    Container::render(painter);
}

} // namespace zizod
