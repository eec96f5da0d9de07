#pragma once

#include "display/container.h"

namespace zizod {

/// What stands in for the map's right arrow when a new area has opened: a flash, and then an arrow that beckons.
class NextAreaSign : public Container {
public:
    /// It takes no touches; `arrow` turns transparent below it, and still answers.
    explicit NextAreaSign(Ref<DisplayObject> arrow);

    void followArrow();
    void announce();
    /// The arrow is itself again.
    void end();
    /// Beckons if an area has been announced.
    void update();

private:
    Ref<DisplayObject> arrow_;
    bool announced_ = false;
};

} // namespace zizod
