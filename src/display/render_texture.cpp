/*
 * Makes textures that are drawn into by a callback and can be read back as pixels. The surface
 * starts as a size alone; its sheet is created at the first draw and reused by later ones.
 */
#include "display/render_texture.h"

#include "display/gpu/renderer.h"
#include "display/stage.h"

#include <algorithm>
#include <cmath>

namespace zizod {

Ref<RenderTexture> RenderTexture::create(double width, double height, double scale) {
    // Written this way round, the test also catches a NaN scale.
    if (!(scale > 0)) scale = Stage::get().contentScale();
    // What would be larger than a graphics card surely takes becomes coarser.
    scale = std::min(scale, Sheet::LARGEST_SIDE / std::max({width, height, 1.0}));
    // The small subtraction absorbs rounding: 100 units at scale 1.1 come to 110.00000000000001,
    // which would otherwise become 111 pixels. A size of zero or less gives one pixel.
    const auto pixels = [scale](double units) {
        return units > 0 ? std::max(1.0, std::ceil(units * scale - 1e-6)) : 1;
    };
    auto surface = std::make_shared<Surface>();
    surface->width = static_cast<int>(pixels(width));
    surface->height = static_cast<int>(pixels(height));
    return make<RenderTexture>(std::move(surface), scale);
}

void RenderTexture::draw(const std::function<void(Painter&)>& pass) {
    Surface& target = surface();
    if (!target.own) target.own = std::make_unique<Sheet>(target.width, target.height);
    Renderer& renderer = Renderer::get();
    Stage::redraw();
    renderer.pass(*target.own, [&] {
        Painter painter(&renderer, target.area(), Matrix::scaling(scale_, scale_), scale_);
        pass(painter);
    });
}

Bitmap RenderTexture::read() const {
    const Surface& source = surface();
    if (source.own) return Renderer::get().read(*source.own);
    // Before the first draw there is no sheet to ask, so the answer is a bitmap of zeros in the
    // right size.
    return {source.width, source.height, std::vector<uint32_t>(static_cast<size_t>(source.width) * source.height)};
}

} // namespace zizod
