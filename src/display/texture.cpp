/*
 * Makes textures as views on shared surfaces. from() puts a bitmap into a new surface, part()
 * makes a further texture on the same surface with its own matrix and copies no pixels, and
 * update() writes into the surface, so the textures that share it change together.
 */
#include "display/texture.h"

#include "display/gpu/surface.h"
#include "display/stage.h"

#include <algorithm>
#include <cmath>

namespace zizod {

Ref<Texture> Texture::from(Bitmap bitmap, double scale) {
    // Written this way round, the test also catches NaN.
    if (!(scale > 0)) scale = 1;
    const int width = bitmap.width = std::max(0, bitmap.width), height = bitmap.height = std::max(0, bitmap.height);
    bitmap.pixels.resize(static_cast<size_t>(width) * height);
    if (const double side = std::max(width, height); side > Sheet::LARGEST_SIDE)
        bitmap = bitmap.scaled(Sheet::LARGEST_SIDE / side);

    const auto texture = make<Texture>(
        std::make_shared<Surface>(Surface{bitmap.width, bitmap.height, Pixels(std::move(bitmap.pixels))}), scale);
    // The size comes from the picture before it was made coarser, so a shrunk picture still covers
    // as many units.
    texture->width_ = width / scale;
    texture->height_ = height / scale;
    return texture;
}

Texture::Texture(std::shared_ptr<Surface> surface, double scale)
    : surface_(std::move(surface)), toPixels_(Matrix::scaling(surface_->width, surface_->height)),
      width_(surface_->width / scale), height_(surface_->height / scale) {}

Ref<Texture> Texture::part(Rect rect, bool turned, double scale) const {
    const auto part = make<Texture>(surface_, 1);
    // A turned part begins at the rectangle's top right corner: u runs down its height and v runs
    // left along its width.
    const Matrix toUnits = turned ? Matrix{0, rect.height, -rect.width, 0, rect.right(), rect.y}
                                  : Matrix{rect.width, 0, 0, rect.height, rect.x, rect.y};
    // From u and v to units of this texture, to shares of it, to surface pixels; a part of a part
    // therefore works too.
    part->toPixels_ = toUnits.then(Matrix::scaling(width_, height_).inverted()).then(toPixels_);
    part->width_ = (turned ? rect.height : rect.width) / scale;
    part->height_ = (turned ? rect.width : rect.height) / scale;
    part->isPart_ = true;
    return part;
}

int Texture::bytes() const {
    const Rect pixels = toPixels_.apply(Rect{0, 0, 1, 1});
    return static_cast<int>(std::lround(pixels.width * pixels.height * surface_->pixels.bytesEach()));
}

void Texture::update(const Bitmap& pixels, int x, int y) {
    Surface& surface = *surface_;
    const Rect area = Rect{1.0 * x, 1.0 * y, 1.0 * pixels.width, 1.0 * pixels.height}.intersected(surface.area());
    if (area.empty() || surface.pixels.empty()) return;
    auto& kept = surface.pixels.unpack();
    const auto left = static_cast<ptrdiff_t>(area.x), length = static_cast<ptrdiff_t>(area.width);
    for (auto row = static_cast<ptrdiff_t>(area.y); row < area.bottom(); ++row)
        std::copy_n(pixels.pixels.begin() + (row - y) * pixels.width + (left - x), length,
                    kept.begin() + row * surface.width + left);
    // Changes are joined into one rectangle, which may also cover unchanged pixels between them.
    surface.unsent = surface.unsent ? surface.unsent->united(area) : area;
    Stage::redraw();
}

} // namespace zizod
