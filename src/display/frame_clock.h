#pragma once

#include <functional>
#include <unordered_map>
#include <vector>

#include "base/ref.h"
#include "base/scope.h"

namespace zizod {

class DisplayObject;

/// Whatever moves with the frame clock.
struct Animated {
    virtual ~Animated() = default;
    virtual void advanceTime(double seconds) = 0;
};

/// The clock of everything that is seen to move. It runs only while the stage does.
class FrameClock {
public:
    /// Times this close are the same: ten steps of a tenth are a second.
    static constexpr double TOLERANCE = 1e-9;

    static FrameClock& get();

    /// Calls it once in each frame from the next on, until it is removed or the scope ends. Adding twice is once.
    /// The clock doesn't hold it: it must live as long as the scope does.
    void add(Scope& owner, Animated& animated);
    void remove(Animated& animated);
    bool contains(const Animated& animated) const;
    /// Stops all tweens of this object where they are, in silence.
    void removeTweens(Ref<DisplayObject> target);

    /// As `add`, but the clock holds `keeper` for as long as the object is on it.
    void keep(Scope& owner, Animated& animated, Ref<Counted> keeper);
    /// The same for a function, which takes the seconds of the frame.
    Task each(Scope& owner, std::function<void(double seconds)> step);
    /// One frame, in order of adding. The loop calls it.
    void advance(double seconds);
    /// The stage stops and starts it.
    void running(bool value) { running_ = value; }
    /// Takes everything off.
    void clear();

private:
    FrameClock();
    ~FrameClock() { clear(); }

    Scope driving_;
    bool running_ = true;
    std::vector<Callback<double>> calls_;
    std::unordered_map<const Animated*, Task> tasks_;
};

/// Calls once, after seconds of the frame clock; 0 is the next frame. For real time see `Loop`.
Task after(Scope& owner, double seconds, std::function<void()> call);
/// First calls one interval later, several times in a frame when the interval is shorter; 0 is once a frame.
Task every(Scope& owner, double seconds, std::function<void()> call);
/// As `every`, so many times; 0 times is never.
Task repeat(Scope& owner, double seconds, int times, std::function<void()> call);

} // namespace zizod
