/*
 * Draws a texture as nine cells whose borders keep their size while the middle stretches. Each
 * axis is cut on its own into three slices, and a cell combines one slice from either axis, once
 * as drawn and once as a share of the texture.
 */
#include "display/slice_image.h"

#include "display/painter.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

/// The four edges of the three slices along one axis, as drawn and as shares of the texture.
struct Edges {
    std::array<double, 4> drawn, source;
};

Edges edgesOf(double size, double textureSize, double firstCut, double secondCut) {
    // Without cuts the whole texture becomes the middle slice and stretches.
    if (firstCut == 0 && secondCut == 0) secondCut = textureSize;
    const double first = std::clamp(firstCut, 0.0, textureSize), second = std::clamp(secondCut, first, textureSize);
    // Borders that don't fit shrink together; a negative size mirrors the picture.
    const double borders = first + textureSize - second;
    // With a texture of 30 cut at 10 and 20, a size of 90 is drawn at 0, 10, 80, 90. A size of 10
    // halves the borders to 0, 5, 5, 10, and -90 gives 0, -10, -80, -90.
    const double shrink = std::copysign(borders > std::abs(size) ? std::abs(size) / borders : 1, size);
    return {{0, first * shrink, size - (textureSize - second) * shrink, size},
            {0, first / textureSize, second / textureSize, 1}};
}

Rect cell(const std::array<double, 4>& across, const std::array<double, 4>& down, int column, int row) {
    return {across[column], down[row], across[column + 1] - across[column], down[row + 1] - down[row]};
}

} // namespace

SliceImage::SliceImage(Ref<Texture> texture, double left, double top, double right, double bottom)
    : SizedObject(texture ? texture->width() : 0, texture ? texture->height() : 0),
      texture_(std::move(texture)), firstCut_{left, top}, secondCut_{right, bottom} {}

Ref<SliceImage> SliceImage::copy() const {
    // Texture, cuts and size carry over; position, scale and the like are not set here.
    const auto other = make<SliceImage>(texture_, firstCut_.x, firstCut_.y, secondCut_.x, secondCut_.y);
    other->width(width());
    other->height(height());
    return other;
}

void SliceImage::render(Painter& painter) {
    // The texture's size is a divisor in `edgesOf`.
    if (!texture_ || texture_->width() <= 0 || texture_->height() <= 0) return;
    const Edges across = edgesOf(width(), texture_->width(), firstCut_.x, secondCut_.x);
    const Edges down = edgesOf(height(), texture_->height(), firstCut_.y, secondCut_.y);
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            painter.quad(texture_.get(), cornersOf(cell(across.drawn, down.drawn, column, row),
                                                   cell(across.source, down.source, column, row)));
}

} // namespace zizod
