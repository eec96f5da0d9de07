/*
 * Derives the game's time from the loop's and plays timers out against it. `now_` moves only in
 * `advance`, so whatever runs in between sees one moment, while `present` works out where the
 * clock ought to be by now. Timers lie sorted by their due moment, and `advance` takes the
 * earliest until none is due.
 */
#include "practice/clock.h"

#include "base/local_time.h"
#include "platform/loop.h"

namespace zizod::practice {
namespace {

constexpr int DAY = 24 * 3600;
constexpr Ms MOST_PLAYED_THROUGH = DAY * 1s;

} // namespace

// Members are initialised in the order of their declaration, so `dateAtStart_` is ready for
// `start_`, and that for `now_`.
Clock::Clock(Ms ahead, double speed)
    : speed_(speed), loopStart_(Loop::get().now()), dateAtStart_(Loop::get().date() * 1s), start_(dateAtStart_ + ahead),
      now_(start_) {}

int64_t Clock::local() const { return now() + localTime(now()).tm_gmtoff; }

std::string Clock::text(const char* pattern) const { return localTime(now(), pattern); }

// At 22:00, for 5 o'clock: 86400 - (79200 - 18000) = 25200 seconds. On the hour itself the
// remainder is 0, which gives a full day.
int Clock::secondsUntil(int hour) const { return DAY - (local() - hour * 3600) % DAY; }

int Clock::secondsUntilNewWeek() const {
    int days = 0;
    while (weekOf(day() + days + 1) == week()) ++days;
    return days * DAY + secondsUntil(0);
}

int Clock::secondsLeft(double moment, int longest) const {
    const double left = moment - now();
    return left > 0 && left <= longest ? int(left) : 0;
}

Task Clock::after(Scope& owner, Ms delay, std::function<void()> step) {
    return timers_.emplace(now_ + std::max(delay, 1ms), Timer{{owner, std::move(step)}, 0ms})->second.call;
}

Task Clock::every(Scope& owner, Ms period, std::function<void()> step) {
    period = std::max(period, 1ms);
    return timers_.emplace(now_ + period, Timer{{owner, std::move(step)}, period})->second.call;
}

Ms Clock::present() const { return start_ + std::chrono::floor<Ms>((Loop::get().now() - loopStart_) * speed_); }

Ms Clock::ahead() const { return present() - dateAtStart_ - (Loop::get().now() - loopStart_); }

void Clock::advance(const std::function<void(const std::function<void()>&)>& fire) {
    const Ms goal = present(), lastDay = goal - MOST_PLAYED_THROUGH;
    while (!timers_.empty() && timers_.begin()->first <= goal) {
        const auto [due, timer] = *timers_.begin();
        // Taken out before it fires, as its step may add timers; one that falls due by `goal`
        // still fires in this call.
        timers_.erase(timers_.begin());
        if (!timer.call.active()) continue;
        now_ = std::max(due, lastDay);
        const bool repeats = timer.period > 0ms;
        // The next turn keeps to the period's grid but lies after `goal`: due 10, period 5 and
        // goal 23 give 10 + (13 / 5 + 1) * 5 = 25.
        if (repeats) timers_.emplace(due + ((goal - due) / timer.period + 1) * timer.period, timer);
        fire([&call = timer.call, repeats] { repeats ? call() : call.once(); });
    }
    now_ = goal;
}

} // namespace zizod::practice
