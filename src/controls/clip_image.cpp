/*
 * Shows a part of a picture by setting the image's corners and their texture coordinates together,
 * so that the rest is left out without any stretching.
 */
#include "controls/clip_image.h"

namespace zizod {

void ClipImage::clipRect(std::optional<Rect> rectangle) {
    clip_ = rectangle;
    const auto picture = texture();
    if (!picture) return;
    const Rect whole{0, 0, picture->width(), picture->height()};
    const Matrix scaled = Matrix::scaling(scaleX(), scaleY());
    // The clip is in the parent's units: at scale 2, 100 units are 50 of the picture. A scale of 0
    // can't be inverted and shows nothing.
    const Rect part = !clip_                ? whole
                      : scaled.invertible() ? whole.intersected(scaled.inverted().apply(*clip_))
                                            : Rect{};
    corners(cutCorners(part, {whole.width, whole.height}));
}

Corners cutCorners(Rect part, Point whole) {
    if (part.empty()) return cornersOf({}, {});
    // Texture coordinates are fractions: 50 to 100 of a picture 200 wide becomes 0.25 to 0.5.
    return cornersOf(part, Matrix::scaling(1 / whole.x, 1 / whole.y).apply(part));
}

} // namespace zizod
