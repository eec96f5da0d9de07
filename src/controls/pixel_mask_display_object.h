#pragma once

#include "display/container.h"
#include "display/image.h"
#include "display/render_texture.h"

namespace zizod {

/// Shows one object through the alpha of another. Both are its children, so that their animations run, but only the
/// result is drawn. Nothing is shown until both are set.
class PixelMaskDisplayObject : public Container {
public:
    /// `scaleFactor` is pixels in a unit, -1 for the screen's. Unless animated, the picture changes only by `refresh`.
    explicit PixelMaskDisplayObject(double scaleFactor = -1, bool isAnimated = true);

    /// Throws when the mask has no width or no height.
    Ref<DisplayObject> maskObject() const { return mask; }
    void maskObject(Ref<DisplayObject> object);
    Ref<DisplayObject> masked() const { return content; }
    void masked(Ref<DisplayObject> object);

    bool inverted() const { return invert; }
    void inverted(bool on);
    bool isAnimated() const { return animated; }
    void isAnimated(bool on) { animated = on; }

    /// Whether the two objects are disposed with this one, as they are at first.
    void maskFollowDispose(bool on) { ownsMask = on; }
    void maskedFollowDispose(bool on) { ownsContent = on; }

    /// These take effect when one of the objects is set next.
    void setMinSize(double width, double height) { leastSize = {width, height}; }
    void setFixedSize(double width, double height) { fixedSize = {width, height}; }

    void refresh();

    Rect ownBounds() const override { return {0, 0, area.x, area.y}; }
    Ref<DisplayObject> hit(Point own) override;
    void render(Painter& painter) override;

protected:
    void onDispose() override;

private:
    void replace(Ref<DisplayObject>& held, Ref<DisplayObject> next);
    void setUp();
    void drawTextures();

    Ref<DisplayObject> mask, content;
    Ref<RenderTexture> maskTexture, resultTexture;
    Point area, leastSize, fixedSize;
    double resolution;
    bool animated, invert = false, stale = true, ownsMask = true, ownsContent = true;
};

} // namespace zizod
