#pragma once

#include "display/display_object.h"

namespace zizod {

enum class Phase { hover, left, began, moved, ended };

/// The event "touch": one change of one finger, bubbling from the touched object up to the stage.
/// A touch stays with the object on which it began; once that has left the stage, the stage gets the rest.
struct TouchEvent : Event {
    using Event::Event;

    Phase phase{};
    int id = 0;             // 0 is the mouse.
    Point at, before;       // Stage units; window pixels on the stage's front.
    bool cancelled = false; // The system took the finger away: it ends, and nothing should fire.

    /// The target as a display object.
    Ref<DisplayObject> object() const;
    /// Is the finger on this object, or on something it holds, now?
    bool over(Ref<DisplayObject> object) const;
    /// Gives the finger to one object until it is lifted. False when another holds it already.
    bool claim(Ref<DisplayObject> by);
    /// Who has claimed the finger, if anybody.
    Ref<DisplayObject> holder() const;
};

/// The event "wheel", bubbling from the object under the mouse.
struct WheelEvent : Event {
    using Event::Event;

    Point at;
    double dx = 0, dy = 0; // Notches; above 0 asks for what lies further right or further down.
};

/// The way in for tests and tours, in stage units. What stands on the stage's front is touched at the same spot.
void sendTouch(Phase phase, Point at, int id = 0);
void sendWheel(Point at, double dx, double dy);
/// Ends every finger that is down as cancelled.
void cancelTouches();
/// What a finger would touch at this point in stage units: the stage itself when nothing else, and nothing at all while
/// the stage takes no touches.
Ref<DisplayObject> objectAt(Point at);

} // namespace zizod
