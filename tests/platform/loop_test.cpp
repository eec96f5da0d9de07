/*
 * Checks the loop's timers, the order of work within a frame, the handling of errors and the time
 * spent asleep. Most tests move time by hand with `step`; the last runs the real loop and feigns a
 * night's sleep through the replaced clock function.
 */
#include "platform/loop.h"

#include <gtest/gtest.h>

#include <sys/syscall.h>
#include <unistd.h>

#include <ctime>

namespace {

/// The machine's sleep, which only one of the system's clocks counts.
std::chrono::seconds slept{};

} // namespace

/// Stands before the system's own function.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept {
    // Goes to the kernel directly, since calling the function by its name would end up here again.
    const int result = int(syscall(SYS_clock_gettime, clock, time));
    if (clock == CLOCK_BOOTTIME) time->tv_sec += slept.count();
    return result;
}

namespace zizod {
namespace {

TEST(Loop, TimersFireInOrderAndALateOneDoesNotCatchUp) {
    Loop& loop = Loop::get();
    Scope scope;
    std::string fired;
    loop.every(scope, Ms(100), [&] { fired += "e"; });
    loop.after(scope, Ms(50), [&] {
        fired += "a";
        loop.after(scope, Ms(0), [&] { fired += "n"; });
    });
    loop.step(0.049);
    EXPECT_EQ(fired, "");
    // At 1.049 s both timers are late. "e" fires once for the ten periods that passed and is next
    // due at 1.149, and "n", asked for during this step, waits for the next one.
    loop.step(1);
    EXPECT_EQ(fired, "ae");
    loop.step(0.099);
    EXPECT_EQ(fired, "aen");
    loop.step(0.001);
    EXPECT_EQ(fired, "aene");
}

TEST(Loop, AnErrorIsReportedAndTheFrameGoesOn) {
    Loop& loop = Loop::get();
    Scope scope;
    std::string story;
    loop.onError = [&](std::exception_ptr error) { story += errorText(error) + " "; };
    loop.each(scope, Loop::Turn::draw, [&](double) { story += "draw"; });
    loop.after(scope, Ms(0), [] { throw std::runtime_error("broken"); });
    loop.after(scope, Ms(0), [&] { story += "timer "; });
    loop.handOver([&] { story += "outside "; });
    loop.step(0);
    // Work handed over from outside comes first although it was added last, and the error stops
    // neither the second timer nor the drawing.
    EXPECT_EQ(story, "outside broken timer draw");
}

TEST(Loop, TimeGoesOnWhileTheMachineSleepsButNothingMoves) {
    constexpr std::chrono::hours night(10);
    Loop& loop = Loop::get();
    Scope scope;
    const int64_t evening = loop.date();
    bool fired = false;
    double moved = 0;
    loop.after(scope, night, [&] { fired = true; });
    loop.each(scope, Loop::Turn::draw, [&, frame = 0](double seconds) mutable {
        moved += seconds;
        // The clock jumps by ten hours after the first frame, and the third one ends the loop. The
        // timer and the date must count those hours, while the seconds given to the frames stay
        // small.
        if (++frame == 1) slept = night;
        if (frame == 3) loop.quit();
    });
    loop.run();
    EXPECT_TRUE(fired);
    EXPECT_GE(loop.date() - evening, std::chrono::seconds(night).count());
    EXPECT_LT(moved, 60);
}

} // namespace
} // namespace zizod
