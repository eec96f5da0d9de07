#pragma once

#include <memory>

#include "ui/animation/animation_helper.h"
#include "ui/layout/frame_table.h"

namespace zizod {

/// Moves, scales, skews and fades one object, frame by frame, after a table.
class FrameTween : public AnimationHelper {
public:
    /// Without an object, frames or rows it stays empty and never completes.
    FrameTween(Ref<DisplayObject> tweenObject, int frameCount, std::shared_ptr<FrameTable> frameDatas, double fps);

    /// Writing lends the motion to another object, which stays where it is in the display tree.
    Ref<DisplayObject> tweenObject() const { return moved_; }
    void tweenObject(Ref<DisplayObject> object) { moved_ = std::move(object); }

    /// All tweens built from a node with a `fid` share their table: a change shows in each of them.
    FrameTable& frameDatas() { return *table_; }

    /// Shows that frame and stays on it.
    void gotoAndStop(int frame = 0);

protected:
    void showFrame(double passedTime, int index) override;
    void onDispose() override;
    virtual void moveTo(double x, double y);

private:
    Ref<DisplayObject> moved_;
    std::shared_ptr<FrameTable> table_;
};

} // namespace zizod
