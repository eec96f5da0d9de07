#pragma once

#include "display/image.h"

namespace zizod {

/// An image of which a rectangle can be shown alone: it is cut, never moved or stretched.
class ClipImage : public Image {
public:
    using Image::Image;

    /// Counted from the image's origin, in its parent's units; none shows all of it.
    std::optional<Rect> clipRect() const { return clip_; }
    void clipRect(std::optional<Rect> rectangle);

    /// The name by which a layout asked for the texture.
    std::string textureName() const { return source_; }
    void textureName(std::string name) { source_ = std::move(name); }

private:
    std::optional<Rect> clip_;
    std::string source_;
};

/// The corners that show the `part` of a picture drawn `whole` large.
Corners cutCorners(Rect part, Point whole);

} // namespace zizod
