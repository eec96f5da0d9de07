/*
 * Keeps steps in a queue with due times on one running total, end_, and plays them as the frame
 * clock moves now_ past them. With addFunc(2), addWait(1), addFunc(0.5) the steps are due at 0 and
 * 3, and the schedule ends at 3.5.
 */
#include "features/battle/playback/timer_line.h"

namespace zizod {

TimerLine::TimerLine() { FrameClock::get().add(scope(), *this); }

void TimerLine::addFunc(double seconds, std::function<void()> step) {
    if (disposed()) return;
    frames_.push_back({end_, std::move(step)});
    addWait(seconds);
}

void TimerLine::addWait(double seconds) {
    // Negative waits are dropped, so due times never fall and advanceTime() need only look at the
    // front.
    if (seconds > 0) end_ += seconds;
}

void TimerLine::start() {
    if (disposed()) return;
    running_ = true;
    dispatchEventWith(START);
}

void TimerLine::clear() {
    running_ = false;
    now_ = end_ = 0;
    frames_.clear();
}

void TimerLine::advanceTime(double seconds) {
    if (seconds <= 0 || !running_) return;
    now_ += seconds;
    if (frames_.empty()) {
        if (now_ < end_ - FrameClock::TOLERANCE) return;
        // Cleared before the event, so a listener can fill and start the line again.
        clear();
        return dispatchEventWith(COMPLETE);
    }
    while (running_ && !frames_.empty() && frames_.front().due < now_ - FrameClock::TOLERANCE) {
        // Taken out first: it may clear the line, and one that throws must not come again.
        const auto step = std::move(frames_.front().step);
        frames_.pop_front();
        if (step) step();
    }
}

} // namespace zizod
