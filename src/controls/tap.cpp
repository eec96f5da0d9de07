/*
 * Runs one step for a tap or press on an object. For buttons `tap` only listens to their
 * "triggered"; on other objects `recognise` turns touches into "tap" and "press", which `listen`
 * hands to the step.
 */
#include "controls/tap.h"

#include "controls/button_sprite.h"
#include "controls/zizod_button.h"

namespace zizod {

namespace {

constexpr auto tapped = "tap", pressed = "press";

/// Turns the touches on an object into the two events above.
void recognise(DisplayObject& object) {
    // Set rather than added, so calling both `tap` and `press` on an object leaves one recogniser
    // and doesn't post its events twice.
    object.setEventListener(object.scope(), "touch", [&object](TouchEvent& touch) {
        if (touch.phase != Phase::began && touch.phase != Phase::ended) return;
        if (const auto control = as<Control>(object); control && !control->isEnabled()) return;
        if (!belongsTo(touch, object)) return;
        if (touch.phase == Phase::began)
            object.dispatchEventWith(pressed);
        else if (touch.over(&object))
            object.dispatchEventWith(tapped);
    });
}

void listen(DisplayObject& object, const char* type, Step<DisplayObject> step) {
    object.setEventListener(object.scope(), type, [&object, step = std::move(step)] {
        if (step) step(object);
    });
}

} // namespace

void tap(Ref<DisplayObject> control, Step<DisplayObject> step) {
    if (!control) return;
    if (as<ZizodButton>(control) || as<ButtonSprite>(control)) return listen(*control, "triggered", std::move(step));
    recognise(*control);
    listen(*control, tapped, std::move(step));
}

void press(Ref<DisplayObject> control, Step<DisplayObject> step) {
    if (!control) return;
    recognise(*control);
    listen(*control, pressed, std::move(step));
}

} // namespace zizod
