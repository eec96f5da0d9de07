/*
 * Steps a TimerLine through frames of a tenth of a second and writes down what happens as text:
 * "(" for a start, ")" for completion, the name of a step when it runs and a dot after a frame.
 * The tests compare such texts, which shows order and timing at once.
 */
#include "features/battle/playback/timer_line.h"

#include "display/stage_fixture.h"

namespace zizod {
namespace {

struct TimeLine : StageFixture {
    TimeLine() {
        line->addEventListener(scope, TimerLine::START, [this] { seen += "("; });
        line->addEventListener(scope, TimerLine::COMPLETE, [this] { seen += ")"; });
    }
    ~TimeLine() override { line->dispose(); }

    void add(double seconds, const char* name) {
        line->addFunc(seconds, [this, name] { seen += name; });
    }
    /// What happens in each of so many frames of a tenth of a second, with a dot after each frame.
    std::string frames(int count) {
        // The dot is added after the step, and handing out the text empties it, so a call tells of
        // its own frames alone.
        for (int frame = 0; frame < count; ++frame, seen += ".") step(0.1);
        return std::exchange(seen, "");
    }

    Ref<TimerLine> line = make<TimerLine>();
    std::string seen;
};

TEST_F(TimeLine, RunsAStepOnceItsTimeHasPassedAndCompletesInALaterFrame) {
    add(0.3, "a");
    add(0, "b");
    add(0, "c");
    line->addWait(0.36);
    EXPECT_EQ(frames(2), "..");
    line->start();
    // The time given with a step passes after it: a runs in the first frame, b and c together in
    // the fourth. The waits add up to 0.66 seconds, and completion comes in the seventh frame.
    EXPECT_EQ(frames(8), "(a...bc...)..");
    line->start();
    // The steps are used up, so a new start completes at once.
    EXPECT_EQ(frames(1), "().");
}

TEST_F(TimeLine, KeepsItsSpacingOverAStopAndTakesStepsWhileItRuns) {
    add(0.2, "a");
    line->start();
    EXPECT_EQ(frames(1), "(a.");
    line->stop();
    add(0, "b");
    EXPECT_EQ(frames(3), "...");
    line->start();
    // The three frames while it stood still don't count towards the 0.2 seconds after a.
    EXPECT_EQ(frames(3), "(.b.).");
}

TEST_F(TimeLine, AStepMayClearItAndFillItAnew) {
    line->addFunc(0, [this] {
        line->clear();
        add(0, "new");
        line->start();
    });
    add(0, "old");
    line->start();
    // The second "(" is the start from within the step; "old" was cleared and never runs.
    EXPECT_EQ(frames(3), "((.new.).");
}

} // namespace
} // namespace zizod
