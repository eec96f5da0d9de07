#pragma once

#include "base/event.h"
#include "display/frame_clock.h"

#include <deque>

namespace zizod {

/// The schedule of all that is seen to happen in a battle. Whoever plays a result back never waits for an animation:
/// they append its steps, each with the seconds that it needs, and start the line. It runs on the frame clock.
class TimerLine : public EventDispatcher, private Animated {
public:
    static constexpr auto START = "start";
    /// Comes in a later frame than the last step, once its seconds are over. The line is stopped and empty then.
    static constexpr auto COMPLETE = "complete";

    TimerLine();

    /// The step is due at the end of the schedule, which then moves on by `seconds`. A step may append further ones,
    /// or clear the line and fill it anew.
    void addFunc(double seconds, std::function<void()> step);
    void addWait(double seconds);

    /// Goes on from where it stands.
    void start();
    void stop() { running_ = false; }
    bool running() const { return running_; }
    /// Stops and drops all steps, in silence.
    void clear();

private:
    struct TimeFrame {
        double due;
        std::function<void()> step;
    };

    void advanceTime(double seconds) override;
    void onDispose() override { clear(); }

    std::deque<TimeFrame> frames_;
    double now_ = 0, end_ = 0;
    bool running_ = false;
};

} // namespace zizod
