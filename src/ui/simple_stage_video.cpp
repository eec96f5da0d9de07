/*
 * Plays a video by copying its pictures into a texture on an image. Being added to the stage
 * creates the video and hooks up its events; from then on each frame asks for a new picture, and a
 * resize places the image again.
 */
#include "ui/simple_stage_video.h"

#include "display/stage.h"
#include "platform/app.h"

namespace zizod {

SimpleStageVideo::SimpleStageVideo(std::string fileName, std::function<void()> startFun, std::function<void()> stopFun,
                                   Placing computeVideoRect)
    : fileName_(std::move(fileName)), startFun_(std::move(startFun)), stopFun_(std::move(stopFun)),
      computeVideoRect_(std::move(computeVideoRect)) {
    add(screen_);
    addEventListener(scope(), "addedToStage", [this] {
        // Coming back to the stage later doesn't start a second video.
        if (!video_) play();
    });
}

void SimpleStageVideo::play() {
    video_ = make<Video>(fileName_);
    played_ = true;
    video_->addEventListener(scope(), "started", [this] {
        if (startFun_) startFun_();
    });
    video_->addEventListener(scope(), "ended", [this] {
        // Cleared before `stopFun_`, so that one which calls `rePlay` leaves `played_` true.
        played_ = false;
        if (stopFun_) stopFun_();
    });
    App::get().addEventListener(scope(), "frame", [this] { showPicture(); });
    Stage::get().addEventListener(scope(), "resize", [this] { placePicture(); });
}

void SimpleStageVideo::showPicture() {
    // Without a new picture the last one stays up.
    if (!video_->picture(picture_)) return;
    const auto texture = screen_->texture();
    // A picture of the same size reuses the texture; only a new size needs a new texture and a new
    // placing.
    if (texture && texture->width() == picture_.width && texture->height() == picture_.height)
        return texture->update(picture_);
    screen_->texture(Texture::from(picture_));
    placePicture();
}

void SimpleStageVideo::placePicture() {
    // A resize can come before the first picture, when there is no size to place by.
    if (!screen_->texture()) return;
    screen_->corners(
        cornersOf(computeVideoRect_ ? computeVideoRect_(picture_.width, picture_.height) : Stage::get().viewport()));
}

void SimpleStageVideo::rePlay() {
    // Does nothing before the video has first been on the stage, or after disposal.
    if (!video_ || disposed()) return;
    played_ = true;
    video_->restart();
}

void SimpleStageVideo::togglePause() {
    if (video_) video_->paused(!video_->paused());
}

void SimpleStageVideo::onDispose() {
    played_ = false;
    if (video_) video_->dispose();
}

} // namespace zizod
