#include "controls/button_sprite.h"

#include "controls/button_looks.h"
#include "controls/color_matrix.h"
#include "platform/loop.h"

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
    if (!enabled) return STATE_DISABLED;
    return finger.state() == Finger::down ? STATE_DOWN : finger.state() == Finger::hover ? STATE_HOVER : STATE_UP;
}

void ButtonSprite::gray(bool on) {
    grey = on;
    showGrey(*this, grey || !enabled);
}

void ButtonSprite::isEnabled(bool on) {
    if (std::exchange(enabled, on) == on) return;
    touchable(on);
    letGo();
    gray(grey);
}

void ButtonSprite::isSelected(bool on) {
    if (std::exchange(selected, on) == on) return;
    if (mark) mark->visible(on);
    tellGroup();
}

void ButtonSprite::selectObject(Ref<DisplayObject> object) {
    if (mark) mark->visible(true);
    mark = object;
    if (mark) mark->visible(selected);
}

void ButtonSprite::longPressDuration(double seconds) {
    holdSeconds = seconds;
    if (seconds <= 0) longPress.cancel();
}

void ButtonSprite::touched(TouchEvent& touch) {
    if (!enabled) return;
    const auto before = finger.state();
    const bool wasPressing = finger.pressing(), tapped = finger.follow(touch, *this);
    if (finger.state() != before) changed();
    if (!finger.pressing())
        longPress.cancel();
    else if (!wasPressing)
        watchForLongPress();
    if (!tapped || longPressed) return;

    if (tapFlips()) isSelected(!selected);
    dispatchEventWith("triggered");
    dispatchEventWith("change");
}

void ButtonSprite::watchForLongPress() {
    longPressed = false;
    if (holdSeconds <= 0) return;
    longPress = Loop::get().after(scope(), Ms(std::lround(holdSeconds * 1000)), [this] {
        longPressed = true;
        dispatchEventWith(LONG_PRESS);
    });
}

void ButtonSprite::letGo() {
    finger.drop();
    longPress.cancel();
    changed();
}

void ButtonSprite::render(Painter& painter) {
    if (state() == STATE_DOWN) return renderPressed(*this, painter);
    Container::render(painter);
}

}
