#pragma once

#include <functional>

#include "base/scope.h"
#include "platform/loop.h"

namespace zizod {

/// Seconds that were left at a moment of the loop's time, usually when a record came.
struct Remaining {
    int seconds = 0;
    Ms since = Loop::get().now();

    /// The whole seconds left now, never below 0.
    int left() const;
};

/// Counts seconds that the server gave down to 0. A pause in the background loses nothing.
class Countdown {
public:
    Countdown() = default;
    Countdown(const Countdown&) = delete;
    Countdown& operator=(const Countdown&) = delete;
    ~Countdown() { stop(); }

    /// `show` runs at once and then each second down to 0; then `end` runs, never inside this call.
    /// Starting again ends the former run.
    void start(Scope& owner, Remaining time, std::function<void(int left)> show, std::function<void()> end = {});
    void stop() { ticking_.cancel(); }
    bool running() const { return ticking_.active(); }

private:
    Task ticking_;
};

} // namespace zizod
