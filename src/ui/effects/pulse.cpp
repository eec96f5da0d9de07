/*
 * Makes an object swell and shrink about its middle, for which its pivot is first moved there.
 */
#include "ui/effects/pulse.h"

#include "display/tween.h"

#include <cmath>

namespace zizod {

void movePivot(DisplayObject& object, double x, double y) {
    object.place(object.x() + x - object.pivotX(), object.y() + y - object.pivotY());
    object.pivotX(x);
    object.pivotY(y);
}

void addEffect(Ref<DisplayObject> object) {
    // A pivot off zero is taken as the trace of an earlier call. Its tweens must go and the scale
    // return to 1 before measuring, since movePivot reckons without scale.
    if (object->pivotY() != 0) {
        FrameClock::get().removeTweens(object);
        object->scale(1);
    }
    movePivot(*object, std::floor(object->width() / 2), std::floor(object->height() / 2));
    const auto breathing = makeTween(object->scope(), object, 0.5);
    breathing->scaleTo(0.95, 0.95).rounds(0, true);
    tween(object->scope(), object, 0.5).scaleTo(1.1, 1.1).next(breathing);
}

} // namespace zizod
