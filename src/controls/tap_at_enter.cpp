#include "controls/tap_at_enter.h"

#include "display/touch.h"

namespace zizod {

void tapAtEnter(const Ref<TextInput>& field, const Ref<ZizodButton>& button) {
    field->addEventListener(button->scope(), "enter", [&own = *button] {
        const Rect bounds = own.ownBounds();
        const auto inFront = objectAt(own.toStage({bounds.x + bounds.width / 2, bounds.y + bounds.height / 2}));
        if (own.isEnabled() && inFront && inFront->isInside(own)) own.dispatchEventWith("triggered");
    });
}

} // namespace zizod
