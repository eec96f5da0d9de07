#pragma once

#include "display/container.h"

namespace zizod {

/// A hand on a glowing circle, whose origin is the place that it points at. Touches pass through it.
class NewbieHand : public Container {
public:
    NewbieHand();

    /// Shows how to drag something from here to there, in its own coordinates, once a second.
    void slideTo(Point there);

private:
    Ref<DisplayObject> circleThere_, sliding_;
    Point there_;
    Task slide_;
};

/// Puts the glowing circle alone on a control, until the next touch anywhere.
void ringUntilTouched(const Ref<DisplayObject>& control);

} // namespace zizod
