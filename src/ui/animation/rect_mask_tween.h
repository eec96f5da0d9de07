#pragma once

#include "ui/animation/animation_helper.h"
#include "ui/layout/frame_table.h"

namespace zizod {

/// Uncovers or covers an image or a container by changing its clip rectangle, frame by frame.
class RectMaskTween : public AnimationHelper {
public:
    /// Without an object, frames or rectangles it stays empty and never completes.
    RectMaskTween(Ref<DisplayObject> masked, int frameCount, RectTable frameDatas, double fps);

    Ref<DisplayObject> masked() const { return masked_; }

protected:
    void showFrame(double passedTime, int index) override;

private:
    Ref<DisplayObject> masked_;
    RectTable table_;
};

/// Clips a container or a `ClipImage`; other objects have no clip, and false is returned.
bool setClipRect(DisplayObject& object, const std::optional<Rect>& clip);

} // namespace zizod
