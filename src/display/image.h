#pragma once

#include "display/painter.h"

namespace zizod {

/// Shows a texture. Without one it is empty.
class Image : public DisplayObject {
public:
    explicit Image(Ref<Texture> texture = nullptr);

    /// A new texture brings its own size and is shown whole.
    Ref<Texture> texture() const { return texture_; }
    void texture(Ref<Texture> value);
    /// Other corners cut or bend the picture; the bounds follow them.
    const Corners& corners() const { return corners_; }
    void corners(const Corners& value);
    /// The tint; white leaves the picture as it is.
    uint32_t colour() const { return colour_; }
    void colour(uint32_t value);

    Rect ownBounds() const override;
    void render(Painter& painter) override;

private:
    uint32_t colour_ = 0xFFFFFF;
    Ref<Texture> texture_;
    Corners corners_{};
};

} // namespace zizod
