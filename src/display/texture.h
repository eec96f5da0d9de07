#pragma once

#include <memory>

#include "base/ref.h"
#include "display/geometry.h"
#include "platform/bitmap.h"

namespace zizod {

struct Surface;

/// A picture that can be drawn, or a part of one. It reaches the graphics card only when it is first drawn.
class Texture : public Counted {
public:
    /// `scale` is the number of pixels in a unit. A picture larger than a graphics card surely takes becomes coarser.
    static Ref<Texture> from(Bitmap bitmap, double scale = 1);
    explicit Texture(std::shared_ptr<Surface> surface, double scale);

    /// A rectangle of it, in its units. A turned part lies in the picture turned a quarter clockwise.
    /// `scale` makes the part that many times smaller in units than it is here.
    Ref<Texture> part(Rect rect, bool turned = false, double scale = 1) const;
    bool isPart() const { return isPart_; }
    double width() const { return width_; }
    double height() const { return height_; }
    /// The memory that its pixels take.
    int bytes() const;

    /// Writes pixels into the whole picture, with their top left corner at the pixel x, y; what reaches over is left
    /// out.
    void update(const Bitmap& pixels, int x = 0, int y = 0);

protected:
    Surface& surface() const { return *surface_; }

private:
    friend class Painter;

    std::shared_ptr<Surface> surface_;
    Matrix toPixels_; // From u and v to the pixels of the surface.
    double width_, height_;
    bool isPart_ = false;
};

} // namespace zizod
