#pragma once

#include "base/log.h"
#include "base/scope.h"
#include "base/time.h"

#include <cstdint>
#include <memory>

namespace zizod {

/// The one loop that drives the program, and its clock. Time follows the real clock while `run()` runs; otherwise it
/// moves only by `step`, which is how tests and tours drive it.
class Loop {
public:
    /// The turns of one frame, in order. Timers that are due come between `input` and `frame`.
    enum class Turn { outside, input, frame, layout, draw };

    static Loop& get();

    /// Does sixty frames a second until `quit`, and returns its code.
    int run();
    void quit(int code = 0);
    /// Takes `run` off the real clock: each frame is then a step of a sixtieth of a second, however long it takes, and
    /// they come up to `speed()` times as often. What happens in them no longer depends on the machine.
    void pace(std::function<double()> speed);
    /// Moves all clocks and does one frame.
    void step(double seconds);
    /// True while time is moved by hand.
    bool stepped() const;

    /// Time since the start; it also runs in the background and while the machine sleeps.
    Ms now() const;
    /// The wall clock, in seconds since 1970.
    int64_t date() const;
    void date(int64_t seconds);

    /// Calls once. No delay means the next frame, never inside this call.
    Task after(Scope& owner, Ms delay, std::function<void()> step);
    /// Calls until cancelled, first one period from now. A late timer calls once and doesn't catch up.
    Task every(Scope& owner, Ms period, std::function<void()> step);
    /// Calls in its turn of every frame, with the seconds since the last one. For the layers that feed the loop.
    Task each(Scope& owner, Turn turn, std::function<void(double seconds)> step);
    /// Runs `step` at the start of the next frame. The only function that other threads may call.
    void handOver(std::function<void()> step);

    /// Runs `step` as an event of its own: its error goes to `onError`, and the caller goes on. The objects that
    /// died in it are freed when no other event is running any more; a turn's own function doesn't count as one, so
    /// it holds a `Ref` to whatever it needs across its events.
    template<class Function> void event(Function&& step) {
        enterEvent();
        try {
            step();
        } catch (...) {
            report(std::current_exception());
        }
        leaveEvent();
    }
    /// Passes an error to `onError`, or to the log when there is none.
    void report(std::exception_ptr error);
    int errorsReported() const;

    std::function<void(std::exception_ptr)> onError;

private:
    Loop();
    ~Loop();
    void frame(double seconds);
    void take(Turn turn, double seconds);
    void fireTimers();
    void enterEvent();
    void leaveEvent();
    void freeTheDead();

    struct State;
    std::unique_ptr<State> state_;
};

} // namespace zizod
