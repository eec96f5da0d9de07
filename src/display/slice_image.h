#pragma once

#include "display/sized_object.h"
#include "display/texture.h"

namespace zizod {

/// A picture whose middle stretches while its borders keep their size. It starts as large as its texture.
class SliceImage : public SizedObject {
public:
    /// The four numbers are the positions of the cuts in the texture, not widths of borders.
    /// An axis with both cuts at 0 is stretched whole.
    SliceImage(Ref<Texture> texture, double left, double top, double right, double bottom);

    Ref<Texture> texture() const { return texture_; }
    /// Another of the same picture, cuts and size.
    Ref<SliceImage> copy() const;
    void render(Painter& painter) override;

private:
    Ref<Texture> texture_;
    Point firstCut_, secondCut_;
};

} // namespace zizod
