/*
 * Moves the clock in steps and compares which calls, tweens and countdowns ran, and in what order.
 * note() supplies callbacks that append a word to heard, so one string shows order and number at
 * once. A single step may be longer than several intervals, and the work due in it then has to
 * catch up.
 */
#include "display/countdown.h"
#include "display/quad.h"
#include "display/stage_fixture.h"
#include "display/tween.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

struct ClockTest : StageFixture {
    std::function<void()> note(std::string word) {
        return [this, word] { heard += word; };
    }
    Ref<Quad> box = show<Quad>(10, 10);
    std::string heard;
};

TEST_F(ClockTest, RepeatedCallsCatchUpAndCount) {
    every(scope, 0.4, note("e"));
    repeat(scope, 0.1, 3, note("r"));
    repeat(scope, 0.1, 0, note("never"));
    every(scope, 0, note("f"));
    // Within this one frame each task catches up completely before the next has its turn: 0.4 fits
    // twice, and 0.1 is limited to three calls. An interval of 0 runs once a frame.
    step(1);
    EXPECT_EQ(heard, "eerrrf");
}

TEST_F(ClockTest, WhatIsAddedDuringAFrameWaitsAndWhatIsRemovedIsSkipped) {
    Task second;
    after(scope, 0, [&] {
        second.cancel();
        after(scope, 0, note("next"));
    });
    second = after(scope, 0, note("cancelled"));
    step();
    EXPECT_EQ(heard, "");
    step();
    EXPECT_EQ(heard, "next");
}

TEST_F(ClockTest, AnErrorStopsOnlyItsOwnCall) {
    Loop::get().onError = [&](auto) { heard += "error "; };
    after(scope, 0, [] { throw std::runtime_error("broken"); });
    after(scope, 0, note("next"));
    step();
    EXPECT_EQ(heard, "error next");
}

TEST_F(ClockTest, AStoppedStageCountsNoTime) {
    after(scope, 1, note("due"));
    stage().stop();
    step(5);
    stage().start();
    for (int tenth = 0; tenth < 9; ++tenth) step(0.1);
    EXPECT_EQ(heard, "");
    step(0.1);
    EXPECT_EQ(heard, "due");
}

TEST_F(ClockTest, ATweenTakesItsStartValuesAfterItsDelay) {
    tween(scope, box, 1).delay(1).moveBy(100, 0);
    step(0.5);
    box->x(20);
    // The delay ends halfway through this step, so the tween starts from the x of 20 and is half
    // done: 20 + 50 = 70.
    step(1);
    EXPECT_DOUBLE_EQ(box->x(), 70);
}

TEST_F(ClockTest, SurplusTimeGoesToTheNextTween) {
    const auto second = makeTween(scope, box, 1);
    second->moveTo(0, 100).onStart(note("start"));
    tween(scope, box, 0.25, Ease::easeOutElastic).moveTo(0.3, 0).onStep(note("step ")).onEnd(note("end ")).next(second);
    // The first tween uses 0.25 and hands 0.5 to the second, which is then half done. The second
    // reads its start when it begins, so x goes from 0.3 to 0 and stands at 0.15.
    step(0.75);
    EXPECT_EQ(heard, "step end start");
    EXPECT_DOUBLE_EQ(box->y(), 50);
    EXPECT_DOUBLE_EQ(box->x(), 0.15);
}

TEST_F(ClockTest, EverySecondRoundRunsBack) {
    tween(scope, box, 1).moveTo(100, 0).rounds(4, true).onEnd(note("end"));
    // The times are 0.75, 1.5, 2.25, 3, 3.75 and 4.5: at 1.5 the second round is halfway back, at
    // 3 the third has just arrived at 100.
    for (const double expected : {75, 50, 25, 100, 25, 0}) {
        step(0.75);
        EXPECT_DOUBLE_EQ(box->x(), expected);
    }
    EXPECT_EQ(heard, "end");
}

TEST_F(ClockTest, ATweenEndsInSilenceWithItsScopeOrTarget) {
    const auto doomed = show<Quad>(1, 1), removed = show<Quad>(1, 1);
    Scope brief;
    tween(brief, box, 1).fadeTo(0).onEnd(note("scope"));
    tween(scope, doomed, 1).onStep([&] { doomed->dispose(); }).onEnd(note("target"));
    tween(scope, removed, 1).onEnd(note("removed"));
    FrameClock::get().removeTweens(removed);
    brief.end();
    tween(brief, box, 1).fadeTo(0).onEnd(note("late"));
    step(2);
    EXPECT_EQ(heard, "");
    EXPECT_EQ(box->alpha(), 1);
}

TEST(Easing, EveryCurveRunsFromStartToEndWithoutAJump) {
    for (int ease = 0; ease <= int(Ease::easeOutBack); ++ease)
        for (int i = 0; i < 1000; ++i)
            ASSERT_NEAR(eased(Ease(ease), i / 1000.0), eased(Ease(ease), (i + 1) / 1000.0), 0.025) << ease << " " << i;
}

TEST_F(ClockTest, ACountdownCountsFromItsRecordAndLosesNothingInTheBackground) {
    std::vector<int> shown;
    Countdown countdown;
    // The time is taken before the two seconds pass, so the count opens at 8. The five seconds of
    // the stopped stage do count here and lead from 7 to 2.
    const Remaining time{10};
    step(2);
    countdown.start(scope, {99}, {}, note("former"));
    countdown.start(
        scope, time, [&](int left) { shown.push_back(left); }, note("end"));
    pass(1);
    stage().stop();
    step(5);
    stage().start();
    pass(200);
    EXPECT_THAT(shown, ElementsAre(8, 7, 2, 1, 0));
    EXPECT_EQ(heard, "end");
}

TEST_F(ClockTest, ATweenWhoseStepFailsStillEnds) {
    Loop::get().onError = [&](auto) { heard += "error "; };
    tween(scope, box, 0.1).onStep([] { throw std::runtime_error("broken"); }).onEnd(note("end"));
    // The later frames add no second error, so a step that failed is not called again.
    for (int frame = 0; frame < 3; ++frame) step(1);
    EXPECT_EQ(heard, "error end");
}

} // namespace
} // namespace zizod
