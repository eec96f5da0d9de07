#pragma once

#include "display/container.h"

namespace zizod {

/// A hand on a glowing circle, whose origin is the place that it points at. Touches pass through it.
class NewbieHand : public Container {
public:
    NewbieHand();

    /// Points from the other side where the hand would reach over the edge of that room, which is its parent's.
    void leanInto(const Rect& room);
    /// Shows how to drag something from here to there, in its own coordinates, once a second.
    void slideTo(Point there);

private:
    Point reach_; // Of the hand, from its finger tip to the right and down.
    Ref<DisplayObject> circleThere_, sliding_;
    Point there_;
    Task slide_;
};

/// Puts the glowing circle alone on a control, until the next touch anywhere.
void ringUntilTouched(const Ref<DisplayObject>& control);

} // namespace zizod
