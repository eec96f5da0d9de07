/*
 * Drives frame animations, tweens and light effects by hand and checks the frame, event or pixel
 * that results. Most tests build a small animation with slide() or ToldAnimation, move time
 * forward with advanceTime, or with step and pass for the whole stage, and then look at its state.
 * Exact times matter, since a frame changes only after its start time has been passed.
 */
#include "controls/clip_image.h"
#include "controls/popup_manager.h"
#include "display/stage_fixture.h"
#include "display/tween.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/frame_tween.h"
#include "ui/effects/flicker.h"
#include "ui/effects/spot_light.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

/// Four frames at four a second, with an event on each. It writes down the frames that it shows and what it posts.
class ToldAnimation : public AnimationHelper {
public:
    // A frame lasts 0.25 seconds and a run one second. The event keys count from 1 while showFrame
    // counts from 0, so "two" belongs to the frame written as 1.
    explicit ToldAnimation(bool loops, bool listened) : AnimationHelper(4, 4) {
        loop(loops);
        frameEvents({{1, "one"}, {2, "two"}, {3, "three"}, {4, "four"}});
        for (const char* name : {"one", "two", "three", "four"}) note(name);
        if (listened) note("complete");
    }

    // Each bar closes one time step, so a bar with nothing before it means a step that showed and
    // posted nothing.
    std::string run(const std::vector<double>& steps) {
        for (double seconds : steps) {
            advanceTime(seconds);
            story += "| ";
        }
        return std::exchange(story, "");
    }

    std::string story;

private:
    void note(const char* name) {
        addEventListener(scope(), name, [this](Event& event) { story += event.type + " "; });
    }
    void showFrame(double, int index) override { story += std::to_string(index) + " "; }
};

// The object's x is ten times the frame index, so x 30 means frame 3. At ten frames a second, each
// frame lasts 0.1 seconds.
Ref<FrameTween> slide(int frames) {
    const auto table = std::make_shared<FrameTable>();
    for (int frame = 0; frame < frames; ++frame) table->push_back(FrameRow{frame * 10.0, 0, 1, 1, 0, 0, 1});
    return make<FrameTween>(make<Container>(), frames, table, 10);
}

using AnimationTest = StageFixture;

// Within a step the new frame is shown first, then the events passed on the way are posted, then
// "complete". Exactly 0.25 seconds still shows frame 0; the next 0.75 reaches the end, shows 3 and
// posts two, three, four and complete. Steps of zero or less do nothing.
TEST_F(AnimationTest, FramesEventsAndCompletionComeInTheirExactOrder) {
    // A listener for "complete" changes how a loop wraps. At 1.125 seconds the animation without
    // one goes straight to frame 0, while the one with it first shows frame 3 and posts "four" and
    // "complete". A step of 2.3 seconds completes twice, but posts the frame events of the first
    // run only.
    const struct {
        bool loops, listened;
        std::vector<double> steps;
        const char* story;
    } cases[] = {
        {false, true, {0.375, 0.375, 0.375, 0.375}, "1 two | 2 three | 3 four complete | | "},
        {true, false, {0.375, 0.375, 0.375, 0.2}, "1 two | 2 three | 0 | 1 two | "},
        {true, true, {0.375, 0.375, 0.375}, "1 two | 2 three | 3 four complete 0 | "},
        {false, true, {0.25, 0.75, 1}, "| 3 two three four complete | | "},
        {true, true, {2.3}, "3 two three four complete complete 1 | "},
        {true, true, {0, -1}, "| | "},
    };
    for (const auto& one : cases) EXPECT_EQ(make<ToldAnimation>(one.loops, one.listened)->run(one.steps), one.story);
}

// One step covers 100000 whole runs of a second and a half run more. Handling each run by a nested
// call would exhaust the stack.
TEST_F(AnimationTest, ALongPauseCompletesEveryRunWithoutRecursion) {
    const auto probe = make<ToldAnimation>(true, false);
    int runs = 0;
    probe->addEventListener(scope, "complete", [&] { ++runs; });
    probe->advanceTime(100000.5);
    EXPECT_EQ(runs, 100000);
}

// Disposal in the middle of a step drops the events still due in it, here "three", "four" and
// "complete", and later steps are silent.
TEST_F(AnimationTest, AHandlerMayDisposeTheAnimation) {
    const auto probe = make<ToldAnimation>(true, true);
    probe->addEventListener(scope, "two", [&] { probe->dispose(); });
    EXPECT_EQ(probe->run({5, 5}), "3 two | | ");
}

// Text after the first comma is the event's data, up to the next comma: "hit,7,more" posts "hit"
// with "7". Without data the handler gets the zero-based frame index, as an int. Lookup by name
// returns keys that count from 1, so frames 2 and 5 come back as 3 and 6, and "hitter" doesn't
// match "hit".
TEST_F(AnimationTest, EventsCarryTheirDataOrElseTheFrameIndex) {
    const auto tween = slide(10);
    tween->setFrameEvent(2, "hit,7,more");
    tween->setFrameEvent(5, "hit");
    tween->setFrameEvent(6, "hitter");
    std::vector<std::string> heard;
    tween->addEventListener(scope, "hit", [&](Event& event) {
        heard.push_back(event.get<int>() ? "frame " + std::to_string(*event.get<int>()) : *event.get<std::string>());
    });
    tween->advanceTime(0.85);
    EXPECT_THAT(heard, ElementsAre("7", "frame 5"));
    EXPECT_THAT(tween->getFrameEventIndexsByName("hit"), ElementsAre(3, 6));
    EXPECT_EQ(tween->getFrameEventIndexOf("hit"), "hit,7,more");
    tween->removeFrameEventByName("hit", true);
    EXPECT_THAT(tween->frameEvents(), ElementsAre(testing::Pair(7, "hitter")));
}

// The part of a frame already played is kept too. 0.55 seconds at rate 10 is 5.5 frames; at rate
// 20, 0.02 seconds adds 0.4 and makes 5.9, and 0.01 more makes 6.1. The refused rate leaves 20 in
// force.
TEST_F(AnimationTest, AnotherRateKeepsTheFrameAndNoRateIsRefused) {
    const auto tween = slide(10);
    tween->advanceTime(0.55);
    tween->fps(20);
    EXPECT_THAT([&] { tween->fps(-5); }, testing::ThrowsMessage<std::invalid_argument>("Invalid fps: -5"));
    tween->advanceTime(0.02);
    EXPECT_EQ(tween->currentFrame(), 5);
    tween->advanceTime(0.01);
    EXPECT_EQ(tween->currentFrame(), 6);
}

TEST_F(AnimationTest, StoppingShowsTheLastFrameUnlessItLoopsOrAFrameWasAskedFor) {
    const auto tween = slide(10);
    const auto moved = tween->tweenObject();
    tween->advanceTime(0.35);
    tween->stop();
    EXPECT_EQ(moved->x(), 30);

    tween->loop(false);
    tween->gotoAndStop(4);
    tween->advanceTime(1);
    EXPECT_EQ(moved->x(), 40);

    // Playing again cancels the hold of gotoAndStop, so this stop jumps to the last of the ten
    // frames, x 90.
    tween->play();
    tween->advanceTime(0.15);
    tween->stop();
    EXPECT_EQ(moved->x(), 90);
}

// The two seconds off the stage don't count: 0.25 and 0.1 make 3.5 frames, hence frame 3.
TEST_F(AnimationTest, ItRestsWhileOffTheStage) {
    const auto tween = slide(100);
    tween->schedule();
    stage().add(tween);
    step(0.25);
    tween->removeFromParent();
    step(2);
    stage().add(tween);
    step(0.1);
    EXPECT_EQ(tween->currentFrame(), 3);
}

// A listener for "complete" marks an animation as awaited, and it runs on below a popup so that
// whoever waits isn't held up. The ornament stays on frame 1 and the fade at 0.85 until the popup
// goes, then both continue from there.
TEST_F(AnimationTest, WhatOnlyAdornsTheScreenRestsBelowAPopup) {
    const auto ornament = slide(4), awaited = slide(4), above = slide(4);
    awaited->addEventListener(scope, "complete", [] {});
    const auto breath = show<Container>();
    tween(scope, breath, 1).fadeTo(0).rounds(0, true);
    PopupManager popups(show<Container>());
    for (const auto& animation : {ornament, awaited}) {
        stage().addAt(animation, 0);
        animation->schedule();
    }
    above->schedule();
    step(0.15);
    popups.addPopUp(above);
    step(0.1);
    EXPECT_THAT((std::array{ornament->currentFrame(), awaited->currentFrame(), above->currentFrame()}),
                ElementsAre(1, 2, 2));
    EXPECT_NEAR(breath->alpha(), 0.85, 1e-6);

    popups.removePopUp(above);
    step(0.1);
    EXPECT_EQ(ornament->currentFrame(), 2);
    EXPECT_NEAR(breath->alpha(), 0.75, 1e-6);
}

// A run lasts 0.2 seconds, so several fit into the second. The sum tells what ran: 1 for the
// loop's first end, 10 for an animation already disposed when its callback came, and nothing for
// the null one. 100 or 1000 would betray a wrong order or a call on null.
TEST_F(AnimationTest, CompletionsRunOnce) {
    const auto looping = slide(2), once = slide(2);
    int ends = 0;
    for (const auto& tween : {looping, once}) {
        tween->schedule();
        stage().add(tween);
    }
    AnimationUtils::playAnimation(looping, true, [&] { ++ends; });
    AnimationUtils::playEndDisposeAnimation(once, [&] { ends += once->disposed() ? 10 : 100; });
    AnimationUtils::playAnimation(nullptr, false, [&] { ends += 1000; });
    pass(1);
    EXPECT_EQ(ends, 11);
    EXPECT_TRUE(looping->isPlaying());
    EXPECT_FALSE(looping->hasEventListener("complete"));
}

// The time given is for one direction: 1.5 seconds down to 0.4 and as long back to 1.
TEST_F(AnimationTest, AFlickerFadesAndComesBack) {
    const auto flicker = show<Flicker>(make<Container>(), 1.5);
    step(1.5);
    EXPECT_NEAR(flicker->alpha(), 0.4, 1e-6);
    step(1.5);
    EXPECT_NEAR(flicker->alpha(), 1, 1e-6);
}

TEST_F(AnimationTest, ASpotLightDarkensAllFourEdgesAndLeavesTheMiddle) {
    const auto ground = show<Image>(plainTexture(400, 600));
    show<SpotLight>(ground, 100);
    const Bitmap picture = stage().capture();
    const auto blue = [&](int x, int y) { return int(colourAt(picture, x, y) & 0xFF); };
    // The samples are the outermost pixels, 399 and 599 being the last column and row. About half
    // the light is left there.
    for (const int edge : {blue(0, 300), blue(399, 300), blue(200, 0), blue(200, 599)}) EXPECT_NEAR(edge, 128, 4);
    EXPECT_EQ(blue(200, 300), 255);
}

} // namespace
} // namespace zizod
