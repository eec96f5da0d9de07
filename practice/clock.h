#pragma once

#include "base/scope.h"
#include "base/time.h"

#include <cstdint>
#include <map>

namespace zizod::practice {

using namespace std::chrono_literals;

/// The gateway's own time. It follows the loop's, `speed` times as fast, and stands still while a handler or timer
/// runs. Timers fire in order, each at its own moment, also when the clock leaps over many of them. Only the last day
/// of a longer leap is played through: what fell due before fires as that begins.
class Clock {
public:
    /// `ahead`: how far it is ahead of the loop's date at the start.
    Clock(Ms ahead, double speed);

    /// Seconds since 1970.
    int64_t now() const { return now_ / 1s; }
    /// The same in milliseconds.
    Ms exactly() const { return now_; }

    // Local time. Hours, days and weeks are counted from 1970 on; a week begins on Sunday.
    int64_t hours() const { return local() / 3600; }
    int day() const { return hours() / 24; }
    int week() const { return weekOf(day()); }
    static int weekOf(int day) { return (day + 4) / 7; }
    /// 0 to 23.
    int hour() const { return hours() % 24; }
    /// Until it is next so many o'clock; never 0.
    int secondsUntil(int hour) const;
    int secondsUntilNewWeek() const;
    /// Until a saved moment; 0 once it has passed. One that lies further ahead than it ever can was told by a wrong
    /// clock, and has passed too.
    int secondsLeft(double moment, int longest) const;
    /// The present by a pattern of `strftime`.
    std::string text(const char* pattern) const;

    Task after(Scope& owner, Ms delay, std::function<void()> step);
    /// First one period from now. When the clock leaps it calls once and doesn't catch up.
    Task every(Scope& owner, Ms period, std::function<void()> step);

    /// The clock leaps as soon as what is running now has ended.
    void skip(Ms time) { start_ += time; }
    Ms ahead() const;
    /// Moves on to the present, and hands each timer that falls due to `fire`.
    void advance(const std::function<void(const std::function<void()>& timer)>& fire);

private:
    struct Timer {
        Callback<> call;
        Ms period; ///< 0: once.
    };

    int64_t local() const;
    Ms present() const;

    double speed_;
    Ms loopStart_, dateAtStart_, start_, now_;
    std::multimap<Ms, Timer> timers_;
};

} // namespace zizod::practice
