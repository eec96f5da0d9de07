/*
 * Gives the keys that go back to the uppermost control that asked for them and can be reached.
 * keysLeaveBy() marks a control with a listener for a private event, and one shared key listener
 * posts that event to the first match on display.
 */
#include "controls/way_out.h"

#include "controls/control.h"
#include "controls/tap.h"
#include "display/search.h"
#include "platform/keyboard.h"

namespace zizod {

namespace {

constexpr auto leaving = "leaving", covering = "covering";

bool isCovered(Ref<DisplayObject> object) {
    while (object && !object->hasEventListener(covering)) object = object->parent();
    return bool(object);
}

void leaveUppermost(KeyEvent& key) {
    if (key.handled || !key.goesBack()) return;
    for (const auto& object : search::everything()) {
        const auto control = as<Control>(object);
        if (!object->hasEventListener(leaving) || (control && !control->isEnabled()) || !search::spotOn(object))
            continue;
        // Outside a cover the back key stays unhandled, though a control was found.
        if (key.key == keys::back && !isCovered(object)) return;
        key.handled = true;
        return object->dispatchEventWith(leaving);
    }
}

} // namespace

void wayOut(Ref<DisplayObject> control, Step<DisplayObject> step) {
    tap(control, step);
    // A plain pointer, since a Ref held by the control's own listener would form a cycle.
    keysLeaveBy(control, [control = control.get(), step = std::move(step)] {
        if (step) step(*control);
    });
}

void keysLeaveBy(Ref<DisplayObject> control, std::function<void()> step) {
    static const Task watch =
        Keyboard::get().addEventListener(Keyboard::get().scope(), "key", [](KeyEvent& key) { leaveUppermost(key); });
    if (control) control->setEventListener(control->scope(), leaving, std::move(step));
}

void coverKeys(Ref<DisplayObject> cover) {
    // The empty step makes the cover itself a match, so a key that nothing inside takes stops
    // here.
    keysLeaveBy(cover, [] {});
    cover->setEventListener(cover->scope(), covering, [] {});
}

} // namespace zizod
