#pragma once

#include "display/texture.h"

namespace zizod {

class DisplayObject;

/// An object as its filter shows it, kept until something in it changes.
class FilterCache {
public:
    FilterCache() = default;
    /// Draws the object through `shape`, at `scale` pixels a unit, and runs its filter over that.
    FilterCache(DisplayObject& object, const Matrix& shape, double scale);

    bool holds(const Matrix& shape, double scale) const { return shape == shape_ && scale == scale_; }
    /// Empty when the object draws nothing.
    const Ref<Texture>& picture() const { return picture_; }
    /// Where the picture belongs, from the object's origin.
    const Rect& place() const { return place_; }

private:
    Matrix shape_;
    double scale_ = 0;
    Ref<Texture> picture_;
    Rect place_;
};

} // namespace zizod
