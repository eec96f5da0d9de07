/*
 * Turns the phone's state changes into calls to the application, the stage and the native video.
 * `androidVideoPlaying_` decides whether pausing, resuming and the final hiding reach the kit;
 * only `hideVideoView` clears it.
 */
#include "channel/phone_coop_sdk.h"

#include "display/stage.h"
#include "platform/app.h"
#include "platform/loop.h"
#include "shell/params.h"

namespace zizod {
namespace {

constexpr Ms PAUSE_AFTER_RESTART{700};

} // namespace

PhoneCoopSdk::PhoneCoopSdk(int sdkId, Ref<PhoneExtension> native, const Value& loginData)
    : PayingCoopSdk(sdkId, loginData), phone_(std::move(native)) {
    // Not in `init`, which only the first kit of a run gets.
    phone_->onStageChange({scope(), [this](const std::string& state) { stateChanged(state); }});
}

bool PhoneCoopSdk::showVideoView(const std::string& path, std::function<void()> finish) {
    // Set before the call, so that a `finish` that hides the view at once leaves the flag cleared.
    androidVideoPlaying_ = true;
    phone_->showVideoView(path, {scope(), std::move(finish)});
    return true;
}

void PhoneCoopSdk::hideVideoView() {
    androidVideoPlaying_ = false;
    phone_->hideVideoView();
}

// "SCREEN_OFF" deactivates the application with or without a video, while "SCREEN_ON" does no more
// than resume the video.
void PhoneCoopSdk::stateChanged(const std::string& state) {
    if (state == "SCREEN_OFF") {
        App::get().activate(false);
        if (androidVideoPlaying_) phone_->pauseVideo();
    }
    if (state == "SCREEN_ON" && androidVideoPlaying_) phone_->resumeVideo();
    // The stage starts 700 ms after the restart, on Android only.
    if (state == "RESTARTED" && Params::isAndroid())
        Loop::get().after(scope(), PAUSE_AFTER_RESTART, [] { Stage::get().start(); });
}

void PhoneCoopSdk::onDispose() {
    if (androidVideoPlaying_) hideVideoView();
}

} // namespace zizod
