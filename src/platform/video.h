#pragma once

#include <memory>
#include <string>

#include "base/event.h"
#include "platform/bitmap.h"

namespace zizod {

/// Plays a local file in real time with its sound, from the next frame on. It posts "started" with the first picture
/// and "ended" once; a missing or broken file posts both, one after the other. `dispose()` stops it.
class Video : public EventDispatcher {
public:
    explicit Video(std::string path);
    ~Video() override;

    /// From the start again; both events come anew.
    void restart();

    bool paused() const { return paused_; }
    void paused(bool on);

    /// Fills the bitmap and says true when a new picture is due.
    bool picture(Bitmap& into);

protected:
    void onDispose() override;

private:
    struct Playback;
    void advance(double seconds);

    std::string path_;
    std::unique_ptr<Playback> playback_;
    bool paused_ = false;
};

} // namespace zizod
