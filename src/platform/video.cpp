#include "platform/video.h"

#include "platform/files.h"
#include "platform/loop.h"
#include "platform/media_stream.h"

namespace zizod {

/// One run through the file.
struct Video::Playback {
    ~Playback() {
        if (voice) voice->stop();
    }

    void open(const std::string& path) {
        try {
            const Bytes file = files::read(files::locate(path)).value_or("");
            pictures.emplace(file, path);
            if (mixer::available()) voice = make<Sound>(decodeSound(file, path))->play(1);
        } catch (const std::exception& error) {
            logLine(error.what());
        }
        start = Loop::get().now();
    }

    std::optional<PictureStream> pictures;
    Ref<Voice> voice;
    std::optional<Ms> start; // Moves on while the video is paused.
    Ms pausedAt{};
    bool fresh = false, ended = false;
};

Video::Video(std::string path) : path_(std::move(path)) {
    restart();
    Loop::get().each(scope(), Loop::Turn::outside, [this](double) { Loop::get().event([this] { advance(); }); });
}

Video::~Video() = default;

void Video::restart() {
    if (!disposed()) playback_ = std::make_unique<Playback>();
}

void Video::paused(bool on) {
    if (std::exchange(paused_, on) == on || !playback_ || !playback_->start) return;
    if (playback_->voice) playback_->voice->paused(on);
    if (on) playback_->pausedAt = Loop::get().now();
    if (!on) *playback_->start += Loop::get().now() - playback_->pausedAt;
}

bool Video::picture(Bitmap& into) {
    if (!playback_ || !std::exchange(playback_->fresh, false)) return false;
    playback_->pictures->convert(into);
    return true;
}

void Video::advance() {
    Playback& run = *playback_;
    if (paused_ || run.ended) return;
    const bool first = !run.start;
    if (first) run.open(path_);
    const double time = std::chrono::duration<double>(Loop::get().now() - *run.start).count();
    if (run.pictures && run.pictures->advanceTo(time)) run.fresh = true;
    if (first) return dispatchEventWith("started");
    run.ended = !run.pictures || run.pictures->over(time);
    if (run.ended) dispatchEventWith("ended");
}

void Video::onDispose() { playback_.reset(); }

} // namespace zizod
