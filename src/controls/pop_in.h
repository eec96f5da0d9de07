#pragma once

#include "display/container.h"

namespace zizod {

/// Lets a popup grow and fade in. That is only drawn, so whoever measures or touches it finds it in its final place.
class PopIn {
public:
    /// `redraw` is called with every step.
    void start(Scope& owner, std::function<void()> redraw);
    /// Draws the popup's children, growing from the middle of `frame`.
    void render(Container& popup, Rect frame, Painter& painter) const;

private:
    double share_ = 1;
};

} // namespace zizod
