/*
 * Holds a texture, four corners and a tint, reports a change when one of them differs, and hands
 * them to the painter as one quad.
 */
#include "display/image.h"

namespace zizod {

Image::Image(Ref<Texture> texture) { this->texture(std::move(texture)); }

void Image::texture(Ref<Texture> value) {
    if (disposed()) return;
    // A texture of the same size leaves the corners equal, so `corners` would not report the
    // change.
    if (texture_ != value) changed();
    texture_ = std::move(value);
    corners(texture_ ? cornersOf({0, 0, texture_->width(), texture_->height()}) : Corners{});
}

void Image::corners(const Corners& value) {
    if (corners_ == value || disposed()) return;
    corners_ = value;
    changed();
}

void Image::colour(uint32_t value) {
    if (colour_ == value || disposed()) return;
    colour_ = value;
    changed();
}

Rect Image::ownBounds() const {
    // Starts at a corner, not at 0, 0, which may lie outside the picture.
    Rect all = {corners_[0].x, corners_[0].y};
    for (const Vertex& corner : corners_) all = all.united({corner.x, corner.y});
    return all;
}

void Image::render(Painter& painter) {
    if (texture_) painter.quad(texture_.get(), corners_, colour_);
}

} // namespace zizod
