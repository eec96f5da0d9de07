/*
 * Applies one table row per frame to the object it moves, and hides both when the row is missing.
 * Subclasses can change the placing through moveTo.
 */
#include "ui/animation/frame_tween.h"

namespace zizod {

FrameTween::FrameTween(Ref<DisplayObject> tweenObject, int frameCount, std::shared_ptr<FrameTable> frameDatas,
                       double fps)
    : AnimationHelper(0, fps), table_(frameDatas ? std::move(frameDatas) : std::make_shared<FrameTable>()) {
    if (!tweenObject || frameCount <= 0 || table_->empty()) return;
    moved_ = std::move(tweenObject);
    add(moved_);
    numFrames(frameCount);
    renderFrame(0, 0);
}

void FrameTween::gotoAndStop(int frame) {
    // Without playing, adjustFrameIndex would give the last frame or none instead of the one asked
    // for.
    play();
    currentFrame(frame);
    renderFrame(0, currentFrame());

    // Stopping shows the last frame of a tween that doesn't loop; a looping one keeps what it shows.
    const bool loops = loop();
    loop(true);
    stop();
    loop(loops);
}

void FrameTween::showFrame(double, int index) {
    if (!moved_) return;
    const bool shown = size_t(index) < table_->size() && (*table_)[index];
    visible(shown);
    // A lent object isn't a child of this tween, so hiding the tween alone would leave it on show.
    moved_->visible(shown);
    if (!shown) return;
    const FrameRow& row = *(*table_)[index];
    moveTo(row[0], row[1]);
    moved_->scaleX(row[2]);
    moved_->scaleY(row[3]);
    moved_->skewX(row[4]);
    moved_->skewY(row[5]);
    moved_->alpha(row[6]);
}

void FrameTween::moveTo(double x, double y) { moved_->place(x, y); }

void FrameTween::onDispose() {
    moved_ = nullptr;
    AnimationHelper::onDispose();
}

} // namespace zizod
