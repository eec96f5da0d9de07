/*
 * Turns a walk down the display tree into quads in target pixels. `draw` folds an object's matrix,
 * alpha and blend mode into the state, lets the object render itself and puts the state back;
 * `push` and `pop` do the same for parts of an object. It all ends in `quad`, which drops what
 * can't be seen and then either measures or passes the quad to the renderer. An object with a
 * filter is drawn as one quad from a cached picture instead.
 */
#include "display/painter.h"

#include "display/gpu/filter_cache.h"
#include "display/gpu/renderer.h"

#include <algorithm>
#include <cmath>

namespace zizod {
namespace {

/// Premultiplied. Light that is added is a colour without alpha, so it needs no draw call of its own.
uint32_t vertexColour(uint32_t colour, double alpha, Blend blend) {
    // Adding a half before the cut rounds, as the 127 does below. 0xFF8000 at alpha 0.5 has share
    // 128 and gives 0x80004080, with red in the lowest byte; with Blend::add it gives 0x00004080.
    const auto share = static_cast<uint32_t>(std::clamp(alpha, 0.0, 1.0) * 255 + 0.5);
    const auto channel = [&](int shift) { return ((colour >> shift & 0xFF) * share + 127) / 255; };
    return channel(16) | channel(8) << 8 | channel(0) << 16 | (blend == Blend::add ? 0 : share << 24);
}

/// Neighbouring clips then meet without a gap or an overlap.
Rect onWholePixels(const Rect& rect) {
    // The edges are rounded, not the size. From 0.4 with width 10.2 the right edge is 10.6, so the
    // clip runs from 0 to 11, and a neighbour that starts at 10.6 starts at 11 too.
    const double left = std::round(rect.x), top = std::round(rect.y);
    return {left, top, std::round(rect.right()) - left, std::round(rect.bottom()) - top};
}

} // namespace

Corners cornersOf(const Rect& place, const Rect& source) {
    return {{{place.x, place.y, source.x, source.y},
             {place.right(), place.y, source.right(), source.y},
             {place.x, place.bottom(), source.x, source.bottom()},
             {place.right(), place.bottom(), source.right(), source.bottom()}}};
}

Painter::Painter(Renderer* renderer, const Rect& area, const Matrix& matrix, double pixelsPerUnit)
    : renderer_(renderer), pixelsPerUnit_(pixelsPerUnit), state_{.matrix = matrix, .clip = onWholePixels(area)} {}

// The new matrix works first, then those further up. Blend::normal means that the blend mode so
// far stays.
void Painter::push(const Matrix& matrix, double alpha, Blend blend) {
    saved_.push_back(state_);
    state_.matrix = matrix.then(state_.matrix);
    state_.alpha *= alpha;
    if (blend != Blend::normal) state_.blend = blend;
}

void Painter::pop() {
    if (saved_.empty()) return;
    state_ = saved_.back();
    saved_.pop_back();
}

// A clip can only shrink the one in force; `pop` brings back the larger one with the rest of the
// state.
void Painter::clip(const Rect& rect) {
    state_.clip = state_.clip.intersected(onWholePixels(state_.matrix.apply(rect)));
}

void Painter::quad(const Texture* texture, const Corners& corners, uint32_t colour) {
    GpuQuad quad;
    for (size_t i = 0; i < quad.size(); ++i) {
        const Point at = state_.matrix.apply(Point{corners[i].x, corners[i].y});
        quad[i].x = static_cast<float>(at.x);
        quad[i].y = static_cast<float>(at.y);
    }
    const auto [left, right] = std::minmax({quad[0].x, quad[1].x, quad[2].x, quad[3].x});
    const auto [top, bottom] = std::minmax({quad[0].y, quad[1].y, quad[2].y, quad[3].y});
    const Rect covered = {left, top, 1.0 * right - left, 1.0 * bottom - top};
    if (covered.empty() || !covered.meets(state_.clip)) return;
    // A painter that measures stops here, before it needs anything of the texture.
    if (!renderer_) {
        const Rect seen = covered.intersected(state_.clip);
        measured_ = measured_ ? measured_->united(seen) : seen;
        return;
    }

    const Matrix toPixels = texture ? texture->toPixels_ : Matrix{};
    for (size_t i = 0; i < quad.size(); ++i) {
        const Point source = toPixels.apply(Point{corners[i].u, corners[i].v});
        quad[i].u = static_cast<float>(source.x);
        quad[i].v = static_cast<float>(source.y);
        quad[i].colour = i > 0 && corners[i].alpha == corners[0].alpha
                             ? quad[0].colour
                             : vertexColour(colour, state_.alpha * corners[i].alpha, state_.blend);
    }
    // `cut` concerns the next quad, so it has to come before `add`.
    renderer_->cut(covered, state_.clip);
    renderer_->add(texture ? texture->surface_.get() : nullptr, quad, state_.blend);
}

void Painter::draw(const Ref<DisplayObject>& object, const Matrix* inPlaceOfItsOwn, double alpha) {
    // The reference may be an entry of a list that changes while the object is drawn.
    DisplayObject* const drawn = object.get();
    if (!drawn || !drawn->visible_ || drawn->disposed()) return;
    alpha *= drawn->alpha_;
    if (alpha <= 0 || state_.clip.empty()) return;

    // Kept apart from `saved_`, so a clip that the object sets ends with the object.
    const State before = state_;
    const Matrix own = inPlaceOfItsOwn ? *inPlaceOfItsOwn : drawn->matrix();
    state_.alpha *= alpha;
    if (drawn->blend_ != Blend::normal) state_.blend = drawn->blend_;
    if (drawn->filter_) {
        drawFiltered(*drawn, own);
    } else {
        state_.matrix = own.then(state_.matrix);
        drawn->render(*this);
    }
    state_ = before;
}

/// The filter works in the parent's coordinates, so that a shadow keeps its direction when the object turns.
void Painter::drawFiltered(DisplayObject& object, const Matrix& own) {
    // The length of the parent's x axis in target pixels, whatever its turn.
    const double parentScale = std::hypot(state_.matrix.a, state_.matrix.b);
    // Up to 1.2 times the usual scale the usual one is kept; beyond that it goes up to the next
    // half. With 2 pixels per unit, 2.3 stays at 2 and 2.6 becomes 3, so a slow zoom doesn't ask
    // for a new scale in every frame.
    const double scale = parentScale > pixelsPerUnit_ * 1.2 ? std::ceil(parentScale * 2) / 2 : pixelsPerUnit_;
    // Without the position, so that moving the object doesn't ask for another picture.
    const Matrix shape = {own.a, own.b, own.c, own.d};

    if (!object.filterCache_) object.filterCache_ = std::make_unique<FilterCache>();
    // The mark is cleared before the picture is made, so a change reported meanwhile counts for
    // the next drawing.
    if (std::exchange(object.stale_, false) || !object.filterCache_->holds(shape, scale)) {
        auto fresh = std::make_unique<FilterCache>(object, shape, scale);
        object.filterCache_ = std::move(fresh);
    }
    const FilterCache& cache = *object.filterCache_;
    if (!cache.picture()) return;

    // The picture already contains the object's turn and size; just its position is missing.
    state_.matrix = Matrix::moving(own.x, own.y).then(state_.matrix);
    // When the picture has the scale of the target, a whole-pixel offset keeps smoothing from
    // blurring it.
    if (std::abs(parentScale - scale) < 1e-6) {
        state_.matrix.x = std::round(state_.matrix.x);
        state_.matrix.y = std::round(state_.matrix.y);
    }
    quad(cache.picture().get(), cornersOf(cache.place()));
}

} // namespace zizod
