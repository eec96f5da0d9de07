#include "controls/way_out.h"

#include "controls/control.h"
#include "controls/tap.h"
#include "display/search.h"
#include "platform/keyboard.h"

namespace zizod {

namespace {

constexpr auto leaving = "leaving";

void leaveUppermost(KeyEvent& key) {
    if (key.handled || key.key != keys::escape) return;
    for (const auto& object : search::everything()) {
        const auto control = as<Control>(object);
        if (!object->hasEventListener(leaving) || (control && !control->isEnabled()) || !search::spotOn(object))
            continue;
        key.handled = true;
        return object->dispatchEventWith(leaving);
    }
}

} // namespace

void wayOut(Ref<DisplayObject> control, Step<DisplayObject> step) {
    tap(control, step);
    keysLeaveBy(control, [control = control.get(), step = std::move(step)] {
        if (step) step(*control);
    });
}

void keysLeaveBy(Ref<DisplayObject> control, std::function<void()> step) {
    static const Task watch =
        Keyboard::get().addEventListener(Keyboard::get().scope(), "key", [](KeyEvent& key) { leaveUppermost(key); });
    if (control) control->setEventListener(control->scope(), leaving, std::move(step));
}

} // namespace zizod
