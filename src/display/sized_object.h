/*
 * Gives derived objects a stored width and height, with both setters going through one private
 * step that drops unusable values and reports real changes. A disposed object measures 0.
 */
#pragma once

#include "display/display_object.h"

#include <cmath>

namespace zizod {

/// An object with a size of its own, which its scale doesn't touch.
class SizedObject : public DisplayObject {
public:
    double width() const override { return disposed() ? 0 : size_.x; }
    void width(double value) override { resize({value, size_.y}); }
    double height() const override { return disposed() ? 0 : size_.y; }
    void height(double value) override { resize({size_.x, value}); }
    bool hasOwnSize() const override { return true; }
    Rect ownBounds() const override { return {0, 0, width(), height()}; }

protected:
    SizedObject(double width, double height) : size_{width, height} {}

private:
    void resize(Point size) {
        // The sum is finite only if both parts are, barring overflow. Negative sizes pass.
        if (size == size_ || disposed() || !std::isfinite(size.x + size.y)) return;
        size_ = size;
        changed();
    }

    Point size_;
};

} // namespace zizod
