/*
 * Turns touches into a value and the value back into the thumb's place. One listener leads to the
 * virtual `touched`, so the switch answers taps where the slider follows the finger; `layout` then
 * places the thumb by `ratio()`.
 */
#include "controls/slider.h"

#include "controls/finger.h"

#include <cmath>

namespace zizod {

Slider::Slider() {
    touchGroup(true);
    addEventListener(scope(), "touch", [this](TouchEvent& touch) {
        if (isEnabled()) touched(touch);
    });
}

void Slider::parts(Ref<DisplayObject> track, Ref<DisplayObject> thumb) {
    trackSize_ = extentOf(track);
    replacePart(track_, track, 0);
    replacePart(thumb_, thumb, 1);
}

void Slider::layout() {
    stretchSkin(track_, ownBounds());
    const Point size = extentOf(thumb_);
    centreAt(thumb_, vertical() ? Point{width() / 2, std::lerp(height() - size.y / 2, size.y / 2, ratio())}
                                : Point{std::lerp(size.x / 2, width() - size.x / 2, ratio()), height() / 2});
}

void Slider::touched(TouchEvent& touch) {
    if (touch.phase == Phase::began) touch.claim(this);
    if (touch.holder() != this || touch.cancelled) return;
    const Point at = fromStage(touch.at), size = extentOf(thumb_);
    // The thumb's middle travels the length less one thumb: 200 wide with a thumb of 20, x = 100
    // gives 90 / 180 = 0.5. Upright, the share grows from the bottom.
    const double share =
        vertical() ? (height() - size.y / 2 - at.y) / (height() - size.y) : (at.x - size.x / 2) / (width() - size.x);
    value(std::lerp(minimum(), maximum(), share));
}

void ToggleSwitch::isSelected(bool on) {
    value(on ? maximum() : minimum());
    tellGroup();
}

void ToggleSwitch::touched(TouchEvent& touch) {
    if (touch.phase == Phase::ended && belongsTo(touch, *this) && tapFlips()) isSelected(!isSelected());
}

} // namespace zizod
