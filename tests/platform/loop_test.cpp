#include "platform/loop.h"

#include <gtest/gtest.h>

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
    EXPECT_EQ(story, "outside broken timer draw");
}

} // namespace
} // namespace zizod
