/*
 * Gives the masked object the clip rectangle that its table holds for the frame.
 */
#include "ui/animation/rect_mask_tween.h"

#include "controls/clip_image.h"

namespace zizod {
namespace {

// The result tells whether the object is of that type, not whether its clip changed; an equal clip
// isn't set again.
template<class Clipped> bool clipAs(DisplayObject& object, const std::optional<Rect>& clip) {
    auto* clipped = dynamic_cast<Clipped*>(&object);
    if (clipped && clipped->clipRect() != clip) clipped->clipRect(clip);
    return clipped;
}

} // namespace

RectMaskTween::RectMaskTween(Ref<DisplayObject> masked, int frameCount, RectTable frameDatas, double fps)
    : AnimationHelper(0, fps), table_(std::move(frameDatas)) {
    if (!masked || frameCount <= 0 || table_.empty()) return;
    masked_ = std::move(masked);
    add(masked_);
    // The base began with 0 frames; a length is set only when there is something to mask.
    numFrames(frameCount);
    renderFrame(0, 0);
}

void RectMaskTween::showFrame(double, int index) {
    // Stays without a value when the table is too short for the index or its entry is empty.
    std::optional<Rect> clip;
    if (size_t(index) < table_.size() && table_[index]) {
        const auto [x, y, width, height] = *table_[index];
        clip = Rect{x, y, width, height};
    }
    if (masked_ && setClipRect(*masked_, clip)) visible(true);
}

bool setClipRect(DisplayObject& object, const std::optional<Rect>& clip) {
    return clipAs<Container>(object, clip) || clipAs<ClipImage>(object, clip);
}

} // namespace zizod
