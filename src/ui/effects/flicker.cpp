/*
 * Fades the container rather than the object inside, whose own alpha stays untouched.
 */
#include "ui/effects/flicker.h"

#include "display/tween.h"

namespace zizod {

Flicker::Flicker(Ref<DisplayObject> display, double duration, double lowestAlpha) {
    add(std::move(display));
    tween(scope(), this, duration).fadeTo(lowestAlpha).rounds(0, true);
}

} // namespace zizod
