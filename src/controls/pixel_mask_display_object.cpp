/*
 * Draws the content into a texture, blends the mask's texture over it and shows the result as a
 * single quad. Setting either object goes through `replace` to `setUp`, which chooses the area and
 * makes both textures. `render` fills them again when they are stale or animated, and draws
 * nothing while there is no result texture.
 */
#include "controls/pixel_mask_display_object.h"

#include "base/text.h"

#include <stdexcept>

namespace zizod {

PixelMaskDisplayObject::PixelMaskDisplayObject(double scaleFactor, bool isAnimated)
    : resolution_(scaleFactor), animated_(isAnimated) {}

void PixelMaskDisplayObject::maskObject(Ref<DisplayObject> object) {
    if (object && (object->width() == 0 || object->height() == 0))
        throw std::invalid_argument("Mask must have dimensions. Current dimensions are " + numberText(object->width()) +
                                    "x" + numberText(object->height()) + ".");
    replace(mask_, object);
}

void PixelMaskDisplayObject::masked(Ref<DisplayObject> object) { replace(content_, object); }

void PixelMaskDisplayObject::inverted(bool on) {
    invert_ = on;
    refresh();
}

void PixelMaskDisplayObject::replace(Ref<DisplayObject>& held, Ref<DisplayObject> next) {
    remove(std::exchange(held, next));
    add(next);
    setUp();
}

void PixelMaskDisplayObject::setUp() {
    // Dropped before anything can return early, so a missing object or an empty area leaves no old
    // picture behind.
    maskTexture_ = resultTexture_ = nullptr;
    area_ = {};
    refresh();
    if (!mask_ || !content_) return;

    area_ = fixedSize_;
    // A fixed size counts when both its sides are positive. Otherwise the area runs from the
    // origin to the farthest edges: bounds of 100 by 50 at (10, 10) need 110 by 60.
    if (area_.x <= 0 || area_.y <= 0) {
        const Rect both = mask_->bounds().united(content_->bounds());
        area_ = {std::max(both.right(), leastSize_.x), std::max(both.bottom(), leastSize_.y)};
    }
    if (ownBounds().empty()) return;
    maskTexture_ = RenderTexture::create(area_.x, area_.y, resolution_);
    resultTexture_ = RenderTexture::create(area_.x, area_.y, resolution_);
}

void PixelMaskDisplayObject::refresh() {
    stale_ = true;
    changed();
}

void PixelMaskDisplayObject::drawTextures() {
    // Cleared first, so that a `refresh` made during the drawing holds for the next frame.
    stale_ = false;
    maskTexture_->draw([this](Painter& painter) { painter.draw(mask_); });
    resultTexture_->draw([this](Painter& painter) {
        painter.draw(content_);
        painter.push({}, 1, invert_ ? Blend::maskInverted : Blend::mask);
        painter.quad(maskTexture_.get(), cornersOf(ownBounds()));
        painter.pop();
    });
}

Ref<DisplayObject> PixelMaskDisplayObject::hit(Point own) { return DisplayObject::hit(own); }

void PixelMaskDisplayObject::render(Painter& painter) {
    if (!resultTexture_) return;
    if (stale_ || animated_) drawTextures();
    painter.quad(resultTexture_.get(), cornersOf(ownBounds()));
}

void PixelMaskDisplayObject::onDispose() {
    // What this object does not own must leave the children before they are disposed with it.
    if (!ownsMask_) remove(mask_);
    if (!ownsContent_) remove(content_);
    mask_ = content_ = nullptr;
    setUp();
}

} // namespace zizod
