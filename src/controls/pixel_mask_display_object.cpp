#include "controls/pixel_mask_display_object.h"

#include "base/text.h"

#include <stdexcept>

namespace zizod {

PixelMaskDisplayObject::PixelMaskDisplayObject(double scaleFactor, bool isAnimated)
    : resolution(scaleFactor), animated(isAnimated) {}

void PixelMaskDisplayObject::maskObject(Ref<DisplayObject> object) {
    if (object && (object->width() == 0 || object->height() == 0))
        throw std::invalid_argument("Mask must have dimensions. Current dimensions are " + numberText(object->width()) +
                                    "x" + numberText(object->height()) + ".");
    replace(mask, object);
}

void PixelMaskDisplayObject::masked(Ref<DisplayObject> object) { replace(content, object); }

void PixelMaskDisplayObject::inverted(bool on) {
    invert = on;
    refresh();
}

void PixelMaskDisplayObject::replace(Ref<DisplayObject>& held, Ref<DisplayObject> next) {
    remove(std::exchange(held, next));
    add(next);
    setUp();
}

void PixelMaskDisplayObject::setUp() {
    maskTexture = resultTexture = nullptr;
    area = {};
    refresh();
    if (!mask || !content) return;

    area = fixedSize;
    if (area.x <= 0 || area.y <= 0) {
        const Rect both = mask->bounds().united(content->bounds());
        area = {std::max(both.right(), leastSize.x), std::max(both.bottom(), leastSize.y)};
    }
    if (ownBounds().empty()) return;
    maskTexture = RenderTexture::create(area.x, area.y, resolution);
    resultTexture = RenderTexture::create(area.x, area.y, resolution);
}

void PixelMaskDisplayObject::refresh() {
    stale = true;
    changed();
}

void PixelMaskDisplayObject::drawTextures() {
    stale = false;
    maskTexture->draw([this](Painter& painter) { painter.draw(mask); });
    resultTexture->draw([this](Painter& painter) {
        painter.draw(content);
        painter.push({}, 1, invert ? Blend::maskInverted : Blend::mask);
        painter.quad(maskTexture.get(), cornersOf(ownBounds()));
        painter.pop();
    });
}

Ref<DisplayObject> PixelMaskDisplayObject::hit(Point own) { return DisplayObject::hit(own); }

void PixelMaskDisplayObject::render(Painter& painter) {
    if (!resultTexture) return;
    if (stale || animated) drawTextures();
    painter.quad(resultTexture.get(), cornersOf(ownBounds()));
}

void PixelMaskDisplayObject::onDispose() {
    if (!ownsMask) remove(mask);
    if (!ownsContent) remove(content);
    mask = content = nullptr;
    setUp();
}

}
