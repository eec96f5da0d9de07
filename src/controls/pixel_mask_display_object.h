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
    Ref<DisplayObject> maskObject() const { return mask_; }
    void maskObject(Ref<DisplayObject> object);
    Ref<DisplayObject> masked() const { return content_; }
    void masked(Ref<DisplayObject> object);

    bool inverted() const { return invert_; }
    void inverted(bool on);
    bool isAnimated() const { return animated_; }
    void isAnimated(bool on) { animated_ = on; }

    /// Whether the two objects are disposed with this one, as they are at first.
    void maskFollowDispose(bool on) { ownsMask_ = on; }
    void maskedFollowDispose(bool on) { ownsContent_ = on; }

    /// These take effect when one of the objects is set next.
    void setMinSize(double width, double height) { leastSize_ = {width, height}; }
    void setFixedSize(double width, double height) { fixedSize_ = {width, height}; }

    void refresh();

    Rect ownBounds() const override { return {0, 0, area_.x, area_.y}; }
    Ref<DisplayObject> hit(Point own) override;
    void render(Painter& painter) override;

protected:
    void onDispose() override;

private:
    void replace(Ref<DisplayObject>& held, Ref<DisplayObject> next);
    void setUp();
    void drawTextures();

    Ref<DisplayObject> mask_, content_;
    Ref<RenderTexture> maskTexture_, resultTexture_;
    Point area_, leastSize_, fixedSize_;
    double resolution_;
    bool animated_, invert_ = false, stale_ = true, ownsMask_ = true, ownsContent_ = true;
};

} // namespace zizod
