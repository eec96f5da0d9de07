#pragma once

#include <climits>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "display/display_object.h"
#include "display/frame_clock.h"

namespace zizod {

/// The clock of every layout animation. It turns seconds into frames, has the display object that it is part of show
/// them, and posts frame events and "complete" on that object. A frame event carries its data as `std::string`, or
/// else the frame index as `int`.
///
/// A new animation plays, loops and shows frame 0, but moves only once it is on the frame clock (`schedule`).
class IAnimation : public Animated {
public:
    static constexpr auto DEFAULT_FRAME_EVENT = "dftevt";
    static constexpr int UNLIMITED_FRAMES = INT_MAX;

    /// "name" or "name,data" by frame number, which counts from 1. An event on frame number 1 never fires.
    using FrameEvents = std::map<int, std::string>;

    /// The display object that shows the frames.
    DisplayObject& object() const { return target_; }

    /// Puts it on the frame clock. It leaves the clock with the stage, and comes back with it.
    void schedule();
    void unschedule();
    void advanceTime(double seconds) override;

    /// Starts again from frame 0; what is shown changes with the next frame.
    virtual void play();
    virtual void pause();
    virtual void resume();

    /// Goes back to frame 0. One that doesn't loop then shows its last frame, one that loops keeps what it shows.
    virtual void stop();
    virtual bool isPlaying() const;
    virtual bool isComplete() const;

    /// Particles and figures have no length of their own.
    bool isUnlimited() const { return unlimited_; }

    int numFrames() const { return frameCount_; }
    void numFrames(int count) { frameCount_ = count; }
    int currentFrame() const { return frame_; }
    void currentFrame(int index);

    /// It stays hidden for so many frames before it shows its frame 0.
    int offsetFrame() const { return offset_; }
    void offsetFrame(int frames) { offset_ = frames; }
    bool loop() const { return looping_; }
    void loop(bool on) { looping_ = on; }
    bool invisibleAtStop() const { return hideAtStop_; }
    void invisibleAtStop(bool on) { hideAtStop_ = on; }
    double fps() const { return 1 / frameDuration_; }
    void fps(double rate);
    double totalTime() const { return frameCount_ * frameDuration_; }

    const FrameEvents& frameEvents() const { return events_; }
    void frameEvents(FrameEvents table) { events_ = std::move(table); }
    void setFrameEvent(int frameIndex, std::string text = DEFAULT_FRAME_EVENT);
    void removeFrameEvent(int frameIndex);
    void removeFrameEventByName(std::string_view name, bool all = false);

    /// These two give the whole text of an event, name and data.
    std::optional<std::string> getFrameEventAt(int frameIndex) const;
    std::optional<std::string> getFrameEventIndexOf(std::string_view name) const;

    /// The frame numbers, from 1 and rising, of all events of that name.
    std::vector<int> getFrameEventIndexsByName(std::string_view name) const;

    /// Shows what belongs to a frame of the clock; `passedTime` has gone by since the last one was shown.
    void renderFrame(double passedTime, int frameIndex);

protected:
    /// Throws `std::invalid_argument` unless `fps` is above 0. The subclass ends its constructor with `renderFrame`.
    IAnimation(DisplayObject& target, int frameCount, double fps, bool unlimited = false);

    /// Shows a frame of the content: offset, loop and end have been taken into account.
    virtual void showFrame(double passedTime, int index) = 0;

private:
    std::optional<int> adjustFrameIndex(int frameIndex);
    double advanceOnePass(double seconds);
    std::optional<double> moveFrame(bool wraps);
    void fireEvents(int fromIndex, int toIndex);

    DisplayObject& target_;
    FrameEvents events_;
    double frameDuration_, time_ = 0, lastRenderTime_ = 0;
    int frame_ = 0, frameCount_, offset_ = 0;
    bool looping_ = true, playing_ = true, hideAtStop_ = false, unlimited_;
    bool watchesStage_ = false, resumable_ = false;
};

/// The clock of a display object; null when the object is missing or no layout animation.
IAnimation* animationOf(const Ref<DisplayObject>& object);

} // namespace zizod
