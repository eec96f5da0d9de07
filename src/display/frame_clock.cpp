/*
 * Drives what moves in step with the stage's frames. The loop calls `advance` once a frame, and
 * this passes the seconds on to each entry in `calls_`, in order of adding. An `Animated` also
 * gets an entry in `tasks_`, by which it is found again, and that entry goes when its task ends.
 * The timers at the end are ordinary entries that add up the seconds themselves, so they stand
 * still while the clock does.
 */
#include "display/frame_clock.h"

#include "display/tween.h"
#include "platform/loop.h"

#include <memory>

namespace zizod {
namespace {

constexpr int ENDLESS = -1;

// The step needs the very task that `each` returns, so both share one that is filled in
// afterwards. The rest of the time is carried over: at an interval of 0.1 s a frame of 0.25 s
// calls twice and leaves 0.05 s.
Task callAtIntervals(Scope& owner, double interval, int times, std::function<void()> call) {
    const auto task = std::make_shared<Task>();
    return *task = FrameClock::get().each(owner, [=, time = 0.0](double seconds) mutable {
        time += seconds;
        while (task->active() && time >= interval - FrameClock::TOLERANCE) {
            time -= interval;
            // The task ends before its last call, and the loop asks `active` again after every
            // call, so a call that cancels the task also stops the ones still due in this frame.
            if (times != ENDLESS && --times == 0) task->finish();
            call();
            // Without this an interval of 0 would never leave the loop.
            if (interval <= 0) return;
        }
    });
}

} // namespace

FrameClock& FrameClock::get() {
    static FrameClock clock;
    return clock;
}

FrameClock::FrameClock() {
    Loop::get().each(driving_, Loop::Turn::frame, [this](double seconds) { advance(seconds); });
}

void FrameClock::add(Scope& owner, Animated& animated) { keep(owner, animated, nullptr); }

void FrameClock::keep(Scope& owner, Animated& animated, Ref<Counted> keeper) {
    // An ended scope or a second adding changes nothing, not even the keeper.
    if (owner.ended() || contains(animated)) return;
    tasks_[&animated] = calls_.emplace_back(
        owner, [&animated, keeper](double seconds) { animated.advanceTime(seconds); },
        [this, key = &animated] { tasks_.erase(key); });
}

Task FrameClock::each(Scope& owner, std::function<void(double)> step) {
    return calls_.emplace_back(owner, std::move(step));
}

void FrameClock::remove(Animated& animated) {
    // The copy outlives the map entry, which the end of the task erases.
    if (const auto found = tasks_.find(&animated); found != tasks_.end()) Task(found->second).cancel();
}

bool FrameClock::contains(const Animated& animated) const { return tasks_.contains(&animated); }

void FrameClock::removeTweens(Ref<DisplayObject> target) {
    // Gathered first, since cancelling erases from the map that this loop walks through. A null
    // target stops nothing.
    std::vector<Task> found;
    for (const auto& [animated, task] : tasks_) {
        const auto* tween = dynamic_cast<const Tween*>(animated);
        if (target && tween && tween->target() == target) found.push_back(task);
    }
    for (const Task& task : found) task.cancel();
}

void FrameClock::advance(double seconds) {
    std::erase_if(calls_, [](const Task& call) { return !call.active(); });
    if (!running_) return;
    // Goes through a copy, as a call may add others; those have their first turn in the next
    // frame.
    for (const auto& call : std::vector(calls_)) Loop::get().event([&] { call(seconds); });
}

void FrameClock::clear() {
    // The list is emptied first, so whatever a cancelling sets off can't disturb this loop.
    for (const Task& call : std::exchange(calls_, {})) call.cancel();
}

Task after(Scope& owner, double seconds, std::function<void()> call) {
    return repeat(owner, seconds, 1, std::move(call));
}

Task every(Scope& owner, double seconds, std::function<void()> call) {
    return call ? callAtIntervals(owner, seconds, ENDLESS, std::move(call)) : Task();
}

Task repeat(Scope& owner, double seconds, int times, std::function<void()> call) {
    return call && times > 0 ? callAtIntervals(owner, seconds, times, std::move(call)) : Task();
}

} // namespace zizod
