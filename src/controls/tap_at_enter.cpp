/*
 * Makes Enter in a field trigger a button, but only if the button is enabled and a hit test at its
 * middle finds it in front.
 */
#include "controls/tap_at_enter.h"

#include "display/stage.h"
#include "display/touch.h"

namespace zizod {

void tapAtEnter(const Ref<TextInput>& field, const Ref<ZizodButton>& button) {
    // The listener lives in the button's scope, as it holds a bare reference to the button.
    field->addEventListener(button->scope(), "enter", [&own = *button] {
        const Rect bounds = own.ownBounds();
        const Point middle{bounds.x + bounds.width / 2, bounds.y + bounds.height / 2};
        const auto inFront = objectAt(own.matrixTo(&Stage::get()).apply(middle));
        if (own.isEnabled() && inFront && inFront->isInside(own)) own.dispatchEventWith("triggered");
    });
}

} // namespace zizod
