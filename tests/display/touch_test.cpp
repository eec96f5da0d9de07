/*
 * Checks which object a touch reaches and what is told of it. Most tests send phases by hand and
 * compare the names that a listener on the stage has gathered; others go through the window, to
 * test its units and the wait before a person's first touch. A finger belongs to the object it
 * began on, so the order of the calls matters in each test. Keys are tested here too, since they
 * are passed on in a similar way.
 */
#include "display/first_touch.h"
#include "display/quad.h"
#include "display/stage_fixture.h"
#include "platform/keyboard.h"
#include "platform/window.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

// Below is put on the stage before the group, so above, the group's child, covers its corner up to
// 50. The listener sits on the stage and hears of touches that rise to it, with the object they
// were meant for.
struct TouchTest : StageFixture {
    TouchTest() {
        stage().name("stage");
        group->name("group");
        below->name("below");
        above->name("above");
        group->add(above);
        stage().addEventListener(scope, "touch", [this](TouchEvent& touch) {
            // The words stand in the order of the Phase values, which serve as the index. A
            // cancelled touch is noted as such whatever its phase.
            const char* const phases[] = {" hover", " left", " began", " moved", " ended"};
            heard.push_back(touch.object()->name() + (touch.cancelled ? " cancelled" : phases[int(touch.phase)]));
        });
    }
    Ref<Quad> below = show<Quad>(100, 100), above = make<Quad>(50, 50);
    Ref<Container> group = show<Container>();
    std::vector<std::string> heard;
};

TEST_F(TouchTest, TheTopmostOpenObjectIsHit) {
    // The changes add up from step to step. A transparent object can still be hit and a touch
    // group takes the hits of its children, but a point outside the clip, a scale of 0 or an
    // untouchable group lets the touch through to what lies below, and in the end to the stage.
    const std::pair<std::function<void()>, std::string> steps[] = {
        {[&] { above->alpha(0); }, "above"},
        {[&] { group->touchGroup(true); }, "group"},
        {[&] {
             group->clipRect(Rect{0, 0, 5, 5});
         },
         "below"},
        {[&] { group->clipRect({}), group->scale(0); }, "below"},
        {[&] { group->scale(1), group->touchable(false); }, "below"},
        {[&] { below->visible(false); }, "stage"}};
    for (const auto& [change, expected] : steps) {
        change();
        EXPECT_EQ(objectAt({10, 10})->name(), expected);
    }
    stage().touchable(false);
    tapAt({10, 10});
    EXPECT_THAT(heard, ElementsAre());
}

TEST_F(TouchTest, EachFingerStaysWithItsObjectUntilThatLeavesTheStage) {
    sendTouch(Phase::began, {10, 10}, 1);
    sendTouch(Phase::began, {80, 80}, 2);
    sendTouch(Phase::moved, {300, 300}, 1);
    // Finger 1 has kept above as its object even at 300, far outside it. With above gone the stage
    // hears its end. Finger 2 is forgotten once cancelled, so its late end is not heard.
    above->dispose();
    sendTouch(Phase::ended, {300, 300}, 1);
    cancelTouches();
    sendTouch(Phase::ended, {80, 80}, 2);
    EXPECT_THAT(heard, ElementsAre("above began", "below began", "above moved", "stage ended", "below cancelled"));
}

TEST_F(TouchTest, TheFirstClaimHoldsUntilTheFingerIsLifted) {
    std::vector<bool> answers;
    // In the first gesture the move claims the touch for the group, so above is refused at the
    // end, and 70 also lies outside its 50. The tap afterwards has no move, so nothing of the old
    // claim may be left and both answers are true.
    above->addEventListener(scope, "touch", [&](TouchEvent& touch) {
        if (touch.phase == Phase::moved) touch.claim(group);
        if (touch.phase == Phase::ended) answers.insert(answers.end(), {touch.claim(above), touch.over(above)});
    });
    sendTouch(Phase::began, {10, 10});
    sendTouch(Phase::moved, {70, 70});
    sendTouch(Phase::ended, {70, 70});
    tapAt({10, 10});
    EXPECT_THAT(answers, ElementsAre(false, false, true, true));
}

TEST_F(TouchTest, HoverEndsWithLeft) {
    sendTouch(Phase::hover, {10, 10});
    sendTouch(Phase::hover, {80, 80});
    sendTouch(Phase::left, {});
    EXPECT_THAT(heard, ElementsAre("above hover", "above left", "below hover", "below left"));
}

TEST_F(TouchTest, TheWindowReachesBothRootsInTheirOwnUnits) {
    // The stage of 720 is shown 360 wide from x = 100, so the window's (110, 20) becomes (20, 40)
    // on it. The front root counts in the window's units and gets (110, 5) as it is, even while
    // the stage takes no touches.
    stage().fit({100, 0, 360, 640}, 720, 1280);
    const auto bar = make<Quad>(720, 10);
    stage().front().add(bar);
    std::vector<Point> spots;
    for (const auto& object : {bar, above})
        object->addEventListener(scope, "touch", [&](TouchEvent& touch) { spots.push_back(touch.at); });
    NativeWindow::get().onPointer({PointerInput::down, 1, 110, 20});
    stage().touchable(false);
    NativeWindow::get().onPointer({PointerInput::down, 2, 110, 5});
    EXPECT_THAT(spots, ElementsAre(Point{20, 40}, Point{110, 5}));
}

TEST_F(TouchTest, APersonsFirstTouchWaitsUntilHeCouldSeeWhatItMeets) {
    restAtFirst(*above);
    // Clears what was heard before, so that the answer depends on this one tap by hand. The waits
    // add up: 0.2 seconds are too few and 0.3 more are enough.
    const auto reached = [&](double secondsLater) {
        heard.clear();
        pass(secondsLater);
        tapByHand({10, 10});
        return !heard.empty();
    };
    EXPECT_FALSE(reached(0.2));
    tapAt({10, 10});
    EXPECT_FALSE(heard.empty()) << "a tour waits";
    EXPECT_TRUE(reached(0.3));

    const auto cover = show<Quad>(720, 1280);
    step();
    // Lying under the cover for a frame starts the wait anew, and the long frame that uncovers the
    // object doesn't count towards it.
    cover->dispose();
    step(1); // A slow frame, at whose end he sees it.
    EXPECT_FALSE(reached(0.2));
    EXPECT_TRUE(reached(0.3));
}

TEST_F(TouchTest, AKeyGoesOnUntilSomebodyHandlesIt) {
    // The keyboard's listeners come first, and the app hears of a key only if they left it
    // unhandled. What sendKey returns is whether somebody handled it.
    Keyboard::get().addEventListener(scope, "key", [&](KeyEvent& key) { key.handled = key.key == keys::escape; });
    App::get().addEventListener(scope, "key", [&](KeyEvent& key) { heard.emplace_back(1, char(key.key)); });
    EXPECT_TRUE(sendKey(keys::escape));
    EXPECT_FALSE(sendKey('A'));
    EXPECT_THAT(heard, ElementsAre("A"));
}

TEST_F(TouchTest, AFingerEndsOnceAlsoWhenItsHandlerCancelsAllTouches) {
    above->addEventListener(scope, "touch", [&](TouchEvent& touch) {
        // The finger must be off the list before its end is told, or this call would find it and
        // tell of a second end.
        if (touch.phase == Phase::ended && !touch.cancelled) cancelTouches();
    });
    tapAt({10, 10});
    EXPECT_THAT(heard, ElementsAre("above began", "above ended"));
}

} // namespace
} // namespace zizod
