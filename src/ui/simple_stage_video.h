#pragma once

#include "display/container.h"
#include "display/image.h"
#include "platform/video.h"

#include <functional>

namespace zizod {

/// Plays a video file from the moment it is on the stage's front. A file that can't be played starts and stops at once.
class SimpleStageVideo : public Container {
public:
    /// Where a video of so many pixels is shown, in window pixels.
    using Placing = std::function<Rect(double width, double height)>;

    /// Without a placing the video fills the stage's viewport.
    explicit SimpleStageVideo(std::string fileName, std::function<void()> startFun = {},
                              std::function<void()> stopFun = {}, Placing computeVideoRect = {});

    /// It has been started and hasn't stopped since.
    bool played() const { return played_; }
    void rePlay();
    void togglePause();

private:
    void play();
    void showPicture();
    void placePicture();
    void onDispose() override;

    std::string fileName_;
    std::function<void()> startFun_, stopFun_;
    Placing computeVideoRect_;
    Ref<Video> video_;
    Ref<Image> screen_ = make<Image>();
    Bitmap picture_;
    bool played_ = false;
};

} // namespace zizod
