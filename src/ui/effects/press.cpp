/*
 * Enlarges an object while it is pressed and restores it afterwards. pressDown stores the old
 * place and scale in a listener for a private release event, and the end of the touch or leaving
 * the stage sends that event. Whether the listener exists is also the mark of being pressed.
 */
#include "ui/effects/press.h"

namespace zizod {
namespace {

// Added to the scale, not multiplied: 1 becomes 1.03, and 0.5 becomes 0.53.
constexpr double pressGrowth = 0.03;
constexpr auto releaseEvent = "press.release";

/// The object's own listener remembers how it stood, so a second finger or a lost end can't make it drift.
void pressDown(DisplayObject& object, Point shift) {
    if (object.hasEventListener(releaseEvent)) return;
    const Point place = {object.x(), object.y()}, scale = {object.scaleX(), object.scaleY()};
    const Point pressed = {place.x + shift.x, place.y + shift.y};
    const Task leaving = object.addEventListener(object.scope(), "removedFromStage",
                                                 [&object] { object.dispatchEventWith(releaseEvent); });
    object.addEventListener(object.scope(), releaseEvent, [&object, place, pressed, scale, leaving] {
        // Without this the stage listeners would pile up, one for each press.
        leaving.cancel();
        object.removeEventListeners(releaseEvent);
        // Its row may have been laid out anew meanwhile.
        if (Point{object.x(), object.y()} == pressed) object.place(place.x, place.y);
        object.scaleX(scale.x);
        object.scaleY(scale.y);
    });
    object.place(pressed.x, pressed.y);
    object.scaleX(scale.x + pressGrowth);
    object.scaleY(scale.y + pressGrowth);
}

} // namespace

void growWhileHeld(TouchEvent& touch) {
    const auto target = touch.object();
    if (touch.phase == Phase::ended) target->dispatchEventWith(releaseEvent);
    if (touch.phase != Phase::began) return;
    const Rect own = target->ownBounds();
    // Growth pushes the middle away from the pivot, and this shift takes that back. An object 100
    // wide that starts at 0 with its pivot at 0 moves by (0 - 0 - 50) * 0.03 = -1.5.
    pressDown(*target, {(target->pivotX() - own.x - own.width / 2) * pressGrowth,
                        (target->pivotY() - own.y - own.height / 2) * pressGrowth});
}

void growWhileHeld(TouchEvent& touch, double off) {
    if (touch.phase == Phase::ended) touch.object()->dispatchEventWith(releaseEvent);
    if (touch.phase == Phase::began) pressDown(*touch.object(), {-off, -off});
}

} // namespace zizod
