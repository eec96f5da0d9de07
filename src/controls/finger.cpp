/*
 * Reduces the touches on a button to a state and a completed tap, keeping the id of the pressing
 * finger from its start until it ends or is lost.
 */
#include "controls/finger.h"

#include "controls/scroll_box.h"

namespace zizod {

bool Finger::follow(TouchEvent& touch, DisplayObject& button) {
    if (id_ && id_ != touch.id) return false;
    switch (touch.phase) {
    case Phase::hover:
        drop();
        current_ = hover;
        return false;
    case Phase::left: drop(); return false;
    case Phase::began: id_ = touch.id; break;
    default: break;
    }
    // A move or an end counts only after a start.
    if (!id_) return false;

    const bool own = belongsTo(touch, button), inside = own && (touch.phase == Phase::began || touch.over(&button));
    // A finger that slides off keeps its id, so the button goes down again when it returns.
    current_ = inside ? down : up;
    if (!own || touch.phase == Phase::ended) drop();
    return inside && touch.phase == Phase::ended;
}

void Finger::drop() {
    id_.reset();
    current_ = up;
}

bool belongsTo(const TouchEvent& touch, DisplayObject& object) {
    if (touch.cancelled || ScrollBox::scrolling(&object)) return false;
    const auto holder = touch.holder();
    return !holder || (object.isInside(*holder) && !as<ScrollBox>(holder));
}

} // namespace zizod
