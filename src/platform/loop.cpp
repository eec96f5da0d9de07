/*
 * Drives the program frame by frame and keeps its clock, timers and date. `run` repeats `frame`
 * until `quit` has left an exit code. A frame first runs what was handed over, then the outside
 * and input turns, the timers that are due, and last the frame, layout and draw turns. Time
 * follows the machine while `origin` is set and otherwise moves only through `step`. Dead objects
 * are swept here only while no event runs. The lock guards nothing but the handed-over steps.
 */
#include "platform/loop.h"

#include "base/clean_up.h"
#include "base/disposable.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <ctime>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

namespace zizod {
namespace {

using Clock = std::chrono::steady_clock;
using Duration = Clock::duration;

constexpr Duration FRAME = std::chrono::microseconds(16667);

/// `Clock` stands still while the machine sleeps. That is right for what moves on the display, but not for countdowns.
Duration timeSinceBoot() {
    std::timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

struct Timer {
    Duration due;
    std::optional<Duration> period;
    Callback<> call;
};

} // namespace

struct Loop::State {
    Duration time() const { return origin ? timeSinceBoot() - *origin : handTime; }
    int64_t seconds() const { return std::chrono::floor<std::chrono::seconds>(time()).count(); }

    Task start(Scope& owner, Ms delay, std::optional<Duration> period, std::function<void()> step) {
        return timers.emplace_back(Timer{time() + delay, period, {owner, std::move(step)}}).call;
    }

    std::optional<Duration> origin; // Set while the real clock runs.
    Duration handTime{};
    int64_t dateAtZero = std::time(nullptr);
    std::optional<int> exitCode;
    std::function<double()> speed;
    int runningEvents = 0, errorsReported = 0;
    std::vector<Timer> timers;
    std::array<std::vector<Callback<double>>, 5> turns;
    std::mutex handOverLock;
    std::vector<std::function<void()>> handedOver;
};

Loop::Loop() : state_(std::make_unique<State>()) {
    onCleanUpError = [](std::exception_ptr error) { get().report(error); };
}

// The hook calls `get()`, so it must not outlast the loop.
Loop::~Loop() { onCleanUpError = nullptr; }

Loop& Loop::get() {
    static Loop loop;
    return loop;
}

int Loop::run() {
    // Time goes on from where it stood: with 100 s since boot and 5 s on the hand clock, `origin`
    // is 95 s and `time()` starts at 5 s. At a set pace there is no origin, and `step` moves the
    // time.
    if (!state_->speed) state_->origin = timeSinceBoot() - state_->handTime;
    auto last = Clock::now();
    auto beat = last;
    while (!state_->exitCode) {
        const auto start = Clock::now();
        // At a set pace each round counts as exactly one frame, however long it really took.
        const std::chrono::duration<double> passed = state_->speed ? FRAME : start - std::exchange(last, start);
        state_->speed ? step(passed.count()) : frame(passed.count());
        const double speed = state_->speed ? state_->speed() : 1;
        // A speed of 2 halves the wait while the step stays the same, so time runs twice as fast.
        // Taking the later of beat and now keeps a slow frame from being followed by a burst of
        // hurried ones.
        beat = std::max(beat + std::chrono::round<Duration>(FRAME / speed), Clock::now());
        std::this_thread::sleep_until(beat);
    }
    // The time must be saved before `origin` goes, since `time()` reads `handTime` from then on.
    state_->handTime = state_->time();
    state_->origin.reset();
    return *std::exchange(state_->exitCode, std::nullopt);
}

void Loop::quit(int code) {
    // The first code wins. The frame that is under way still runs to its end.
    if (!state_->exitCode) state_->exitCode = code;
}

void Loop::pace(std::function<double()> speed) { state_->speed = std::move(speed); }

void Loop::step(double seconds) {
    state_->handTime += std::chrono::round<Duration>(std::chrono::duration<double>(seconds));
    frame(seconds);
}

bool Loop::stepped() const { return !state_->origin; }

Ms Loop::now() const { return std::chrono::floor<Ms>(state_->time()); }

int64_t Loop::date() const { return state_->dateAtZero + state_->seconds(); }

// Setting 1000 when the loop is 30 s old stores 970, so `date()` gives 1000 now and 1005 five
// seconds later.
void Loop::date(int64_t seconds) { state_->dateAtZero = seconds - state_->seconds(); }

Task Loop::after(Scope& owner, Ms delay, std::function<void()> step) {
    return state_->start(owner, delay, std::nullopt, std::move(step));
}

Task Loop::every(Scope& owner, Ms period, std::function<void()> step) {
    return state_->start(owner, period, period, std::move(step));
}

Task Loop::each(Scope& owner, Turn turn, std::function<void(double)> step) {
    return state_->turns[static_cast<size_t>(turn)].emplace_back(owner, std::move(step));
}

void Loop::handOver(std::function<void()> step) {
    // The list is shared with other threads, so it is touched only under this lock, here and in
    // `frame`.
    const std::scoped_lock lock(state_->handOverLock);
    state_->handedOver.push_back(std::move(step));
}

int Loop::errorsReported() const { return state_->errorsReported; }

void Loop::report(std::exception_ptr error) {
    ++state_->errorsReported;
    if (!onError) return logLine("error: " + errorText(error));
    // An error in the handler is logged together with the first one instead of escaping into the
    // loop.
    try {
        onError(error);
    } catch (...) {
        logLine("error: " + errorText(error) + "; and while reporting it: " + errorText(std::current_exception()));
    }
}

void Loop::frame(double seconds) {
    freeTheDead();
    std::vector<std::function<void()>> arrived;
    {
        const std::scoped_lock lock(state_->handOverLock);
        // The swap keeps the lock short. The steps run without it, so they may hand over more,
        // which waits for the next frame.
        arrived.swap(state_->handedOver);
    }
    // The step is moved out and destroyed within its own event, so what it captured goes at once
    // and not with the whole list.
    for (auto& step : arrived) event([&] { std::exchange(step, nullptr)(); });
    take(Turn::outside, seconds);
    take(Turn::input, seconds);
    fireTimers();
    for (Turn turn : {Turn::frame, Turn::layout, Turn::draw}) take(turn, seconds);
}

void Loop::take(Turn turn, double seconds) {
    auto& calls = state_->turns[static_cast<size_t>(turn)];
    std::erase_if(calls, [](const Task& call) { return !call.active(); });
    // Runs over a copy, because a call may add to the same turn and move the vector's memory.
    // Newcomers wait for the next round.
    for (const auto& call : std::vector(calls)) {
        // A call that throws is reported, and those after it still get their turn.
        try {
            call(seconds);
        } catch (...) {
            report(std::current_exception());
        }
        freeTheDead();
    }
}

void Loop::fireTimers() {
    std::erase_if(state_->timers, [](const Timer& timer) { return !timer.call.active(); });
    // Read once, so that all timers are measured against the same moment.
    const Duration time = state_->time();
    std::vector<Timer> due;
    for (Timer& timer : state_->timers) {
        if (timer.due > time) continue;
        // The copy keeps the old due time for the sorting below. Firing from a separate list also
        // lets steps start new timers.
        due.push_back(timer);
        if (!timer.period) continue;
        // It keeps its beat, unless a whole period was missed.
        timer.due += *timer.period;
        // With a period of 100 ms and a timer due at 100, firing at 130 makes the next one 200.
        // Firing at 350 makes it 450, and the missed beats are not made up for.
        if (timer.due <= time) timer.due = time + *timer.period;
    }
    // Timers fire in the order they were due, and those due together in the order they were
    // started.
    std::ranges::stable_sort(due, {}, &Timer::due);
    for (const Timer& timer : due) event([&] { timer.period ? timer.call() : timer.call.once(); });
}

void Loop::enterEvent() { ++state_->runningEvents; }

void Loop::leaveEvent() {
    --state_->runningEvents;
    freeTheDead();
}

void Loop::freeTheDead() {
    if (state_->runningEvents > 0) return;
    // Counts the sweep as an event, so that an event raised by a dying object doesn't start a
    // second sweep inside the first.
    ++state_->runningEvents;
    Disposable::sweep();
    --state_->runningEvents;
}

} // namespace zizod
