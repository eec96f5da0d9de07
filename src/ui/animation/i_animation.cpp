/*
 * Turns elapsed seconds into frame indexes and has subclasses draw them through showFrame.
 * advanceTime works in passes: each moves time and frame, renders if the frame changed, fires the
 * frame events in between and dispatches complete at the end of a run. Listeners may dispose the
 * target at these points, so disposal is checked again after them. Frame events are stored under
 * the frame index plus one.
 */
#include "ui/animation/i_animation.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "base/text.h"
#include "display/cover.h"

namespace zizod {
namespace {

double durationAt(double fps) {
    // A NaN fails this comparison too and ends in the exception.
    if (fps > 0) return 1 / fps;
    throw std::invalid_argument("Invalid fps: " + numberText(fps));
}

bool isNamed(std::string_view event, std::string_view name) {
    // The text is a name with an optional value after a comma: "hit,3" is named "hit".
    return !event.empty() && event.substr(0, event.find(',')) == name;
}

/// Nobody waits for what it shows.
bool isOrnament(const IAnimation& animation) {
    const DisplayObject& object = animation.object();
    return animation.loop() && animation.frameEvents().empty() && !object.hasEventListener("complete") &&
           !object.hasEventListener("animationEnd");
}

} // namespace

IAnimation::IAnimation(DisplayObject& target, int frameCount, double fps, bool unlimited)
    : target_(target), frameDuration_(durationAt(fps)), frameCount_(frameCount), unlimited_(unlimited) {}

void IAnimation::schedule() {
    FrameClock::get().add(target_.scope(), *this);
    // The stage listeners are added once, however often the animation is scheduled.
    if (std::exchange(watchesStage_, true)) return;
    target_.addEventListener(target_.scope(), "removedFromStage", [this] {
        // Remembers whether the clock was running it, so that returning to the stage doesn't start
        // one that was unscheduled.
        resumable_ = FrameClock::get().contains(*this);
        FrameClock::get().remove(*this);
    });
    target_.addEventListener(target_.scope(), "addedToStage", [this] {
        if (std::exchange(resumable_, false)) schedule();
    });
}

void IAnimation::unschedule() {
    resumable_ = false;
    FrameClock::get().remove(*this);
}

void IAnimation::advanceTime(double seconds) {
    // A covered ornament stands still and goes on from the same frame later. Others must advance
    // even then, because listeners depend on their events.
    if (isOrnament(*this) && cover::lies(target_)) return;
    // Holds the target through the loop, since a listener may drop the last other reference to it.
    const Ref<DisplayObject> alive(&target_);
    while (seconds > 0 && playing_ && !target_.disposed()) seconds = advanceOnePass(seconds);
}

/// Returns the seconds that are left for the next run of a loop.
double IAnimation::advanceOnePass(double seconds) {
    const int previous = frame_;
    const double sinceRender = std::max(0.0, time_ - lastRenderTime_) + seconds;
    if (looping_ && time_ >= totalTime()) time_ = frame_ = 0;
    if (time_ >= totalTime()) return 0;

    time_ += seconds;
    // With a listener for complete, a loop must stop at each end to report it. Given a total of
    // 0.3 s, an advance of 0.75 s from the start reports twice, leaving 0.45 s and then 0.15 s.
    // Without a listener it wraps within a single pass.
    const std::optional<double> beyondEnd = moveFrame(looping_ && !target_.hasEventListener("complete"));
    if (const int reached = frame_; reached != previous) {
        renderFrame(sinceRender, reached);
        lastRenderTime_ = time_;
        fireEvents(previous + 1, reached);
    }
    if (!beyondEnd || target_.disposed()) return 0;
    target_.dispatchEventWith("complete");
    // looping_ is read after the dispatch, so a listener that turns looping off also ends the
    // passes.
    return looping_ ? *beyondEnd : 0;
}

/// Brings the frame up to the time. When that is the end of a run, tells by how much the time went beyond it.
std::optional<double> IAnimation::moveFrame(bool wraps) {
    const double total = totalTime();
    const int last = frameCount_ - 1;
    // A frame still holds at its exact end: at 10 fps, 0.1 s is frame 0 and 0.25 s is frame 2.
    while (time_ > (frame_ + 1.0) * frameDuration_) {
        if (frame_ < last) {
            ++frame_;
        } else if (wraps) {
            time_ -= total;
            frame_ = 0;
        } else {
            // Sets the time back to the end and returns the excess: 0.35 s against a total of 0.3
            // s gives 0.05 s.
            return std::exchange(time_, total) - total;
        }
    }
    // Landing exactly on the end gives 0.0, which still counts as completion; an empty result
    // means the run goes on.
    return frame_ == last && time_ == total ? std::optional(0.0) : std::nullopt;
}

void IAnimation::fireEvents(int fromIndex, int toIndex) {
    for (int index = fromIndex; index <= toIndex && !events_.empty() && !target_.disposed(); ++index) {
        const std::optional<std::string> text = getFrameEventAt(index);
        if (!text) continue;
        const auto pieces = split(*text, ',');
        // "hit,3" sends the text "3" as data, while a plain "hit" sends the frame index as an int.
        const std::any data = pieces.size() > 1 ? std::any(pieces[1]) : std::any(index);
        target_.dispatchEventWith(pieces[0], false, data);
    }
}

// Only resets the state; it neither draws frame 0 nor puts the animation on the clock.
void IAnimation::play() {
    playing_ = true;
    time_ = lastRenderTime_ = frame_ = 0;
}

void IAnimation::pause() { playing_ = false; }

void IAnimation::resume() { playing_ = true; }

void IAnimation::stop() {
    playing_ = false;
    // playing_ is already false here, so any redraw shows the last frame, or nothing new when
    // looping. At frame 0 this call returns without drawing.
    currentFrame(0);
    lastRenderTime_ = 0;
    if (hideAtStop_) target_.visible(false);
}

bool IAnimation::isPlaying() const { return playing_ && (looping_ || time_ < totalTime()); }

bool IAnimation::isComplete() const { return !looping_ && time_ >= totalTime(); }

void IAnimation::currentFrame(int index) {
    if (index == frame_) return;
    // frameCount_ itself is allowed and means the position just past the last frame.
    frame_ = std::max(0, std::min(index, frameCount_));
    time_ = frame_ * frameDuration_;
    renderFrame(0, frame_);
}

void IAnimation::fps(double rate) {
    const double duration = durationAt(rate);
    // Scaling the times keeps the current frame: going from 10 to 20 fps turns 0.3 s into 0.15 s,
    // which is three frames either way.
    time_ *= duration / frameDuration_;
    lastRenderTime_ *= duration / frameDuration_;
    frameDuration_ = duration;
}

void IAnimation::setFrameEvent(int frameIndex, std::string text) { events_[frameIndex + 1] = std::move(text); }

void IAnimation::removeFrameEvent(int frameIndex) { events_.erase(frameIndex + 1); }

void IAnimation::removeFrameEventByName(std::string_view name, bool all) {
    for (int number : getFrameEventIndexsByName(name)) {
        events_.erase(number);
        if (!all) return;
    }
}

std::optional<std::string> IAnimation::getFrameEventAt(int frameIndex) const {
    const auto found = events_.find(frameIndex + 1);
    if (found == events_.end() || found->second.empty()) return {};
    return found->second;
}

std::optional<std::string> IAnimation::getFrameEventIndexOf(std::string_view name) const {
    // Returns the whole text of the lowest matching frame, not a number.
    for (const auto& [number, text] : events_)
        if (isNamed(text, name)) return text;
    return {};
}

// The results are storage keys, one higher than the frame index; removeFrameEventByName erases by
// them directly, whereas removeFrameEvent expects the index.
std::vector<int> IAnimation::getFrameEventIndexsByName(std::string_view name) const {
    std::vector<int> numbers;
    for (const auto& [number, text] : events_)
        if (isNamed(text, name)) numbers.push_back(number);
    return numbers;
}

void IAnimation::renderFrame(double passedTime, int frameIndex) {
    if (target_.disposed() || frameCount_ <= 0) return;
    if (const auto index = adjustFrameIndex(frameIndex)) showFrame(passedTime, *index);
}

/// The frame of the content for a frame of the clock; none when nothing new is to be shown.
std::optional<int> IAnimation::adjustFrameIndex(int frameIndex) {
    const int last = frameCount_ - 1;
    if (!IAnimation::isPlaying()) return looping_ ? std::nullopt : std::optional(last);
    const int64_t index = int64_t(frameIndex) - offset_;
    // With 10 frames and an offset of 3, clock frame 2 gives -1 and hides the target, and frame 5
    // shows 2. Frame 25 shows 22 % 10 = 2 in a loop; otherwise it stays on 9, or hides if
    // hideAtStop_ is set.
    if (index < 0 || (!looping_ && index > last && hideAtStop_)) {
        target_.visible(false);
        return {};
    }
    return int(looping_ ? index % frameCount_ : std::min<int64_t>(index, last));
}

// Gives null for a null object as well as for one that is no animation.
IAnimation* animationOf(const Ref<DisplayObject>& object) { return dynamic_cast<IAnimation*>(object.get()); }

} // namespace zizod
