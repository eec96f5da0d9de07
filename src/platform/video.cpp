/*
 * Shows a film by a clock that adds up the seconds of the loop's frames. The first unpaused frame
 * after a restart opens the file; later ones move the clock on and mark a new picture as due until
 * `picture` fetches it. What belongs to one run sits in `Playback`, so dropping that object also
 * ends the sound.
 */
#include "platform/video.h"

#include "platform/files.h"
#include "platform/loop.h"
#include "platform/media_stream.h"

#include <algorithm>

namespace zizod {

/// One run through the file.
struct Video::Playback {
    ~Playback() {
        if (voice) voice->stop();
    }

    void open(const std::string& path) {
        const Ms before = Loop::get().now();
        try {
            const Bytes file = files::read(files::locate(path)).value_or("");
            pictures.emplace(file, path);
            // The pictures come first: if they can't be read, no sound starts, while a sound that
            // fails leaves them playing in silence.
            if (mixer::available()) voice = make<Sound>(decodeSound(file, path))->play(1);
        } catch (const std::exception& error) {
            logLine(error.what());
        }
        // The next frame's seconds hold those that this has taken.
        time = std::chrono::duration<double>(before - Loop::get().now()).count();
    }

    std::optional<PictureStream> pictures;
    Ref<Voice> voice;
    std::optional<double> time; // As the frames count it, which a sleeping machine leaves out.
    bool fresh = false, ended = false;
};

Video::Video(std::string path) : path_(std::move(path)) {
    restart();
    Loop::get().each(scope(), Loop::Turn::outside,
                     [this](double seconds) { Loop::get().event([&] { advance(seconds); }); });
}

Video::~Video() = default;

void Video::restart() {
    if (!disposed()) playback_ = std::make_unique<Playback>();
}

void Video::paused(bool on) {
    if (std::exchange(paused_, on) == on || !playback_) return;
    if (playback_->voice) playback_->voice->paused(on);
}

bool Video::picture(Bitmap& into) {
    if (!playback_ || !std::exchange(playback_->fresh, false)) return false;
    playback_->pictures->convert(into);
    return true;
}

void Video::advance(double seconds) {
    Playback& run = *playback_;
    if (paused_ || run.ended) return;
    const bool first = !run.time;
    first ? run.open(path_) : void(*run.time += seconds);
    const double time = std::max(0.0, *run.time);
    if (run.pictures && run.pictures->advanceTo(time)) run.fresh = true;
    // After an event `run` isn't touched again, as a listener may restart and so destroy it.
    if (first) return dispatchEventWith("started");
    run.ended = !run.pictures || run.pictures->over(time);
    if (run.ended) dispatchEventWith("ended");
}

void Video::onDispose() { playback_.reset(); }

} // namespace zizod
