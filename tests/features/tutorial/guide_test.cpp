/*
 * Drives a bare Guide without any lesson in it, to see how it points, masks the screen and gives
 * back what it has switched off. The stage and the function locks are shared by the whole game, so
 * a guide that forgot to restore them would disable everything after it.
 */
#include "features/tutorial/guide.h"

#include "features/city/function_locks.h"
#include "features/common/strength_add_win.h"
#include "features/player_fixture.h"
#include "features/tutorial/screens_ahead.h"

namespace zizod {
namespace {

// The using-declarations make these methods public, so that the tests can call them one by one.
struct Lesson : Guide {
    Lesson() : Guide({}) {}
    using Guide::celebrations;
    using Guide::pointAt;
    using Guide::touch;
};

struct Guides : PlayerFixture {
    const Ref<Lesson> lesson = make<Lesson>();
};

TEST_F(Guides, GiveBackWhatTheyHaveSwitchedOff) {
    lesson->touch(false);
    lesson->celebrations(false);
    EXPECT_FALSE(stage().touchable());
    // Only dispose() is called between the two checks, so it alone must undo both switches.
    lesson->dispose();
    EXPECT_TRUE(stage().touchable());
    EXPECT_TRUE(FunctionLocks::sShowOpen());
}

TEST_F(Guides, PointAtWhatCanBeTouchedAndGiveWayToAnythingElse) {
    showCity();
    // Steps a frame before it looks. True only if the hand shows a single place and the object
    // found there belongs to the building.
    const auto building = cityShown()->getHuntBtn();
    const auto showsTheBuilding = [&] {
        step();
        const auto places = NewbiePointer::places();
        return places.size() == 1 && objectAt(places[0])->isInside(*building);
    };
    ASSERT_TRUE(lesson->pointAt(building));
    EXPECT_TRUE(showsTheBuilding());
    const auto role = search::first("rolePanel");
    EXPECT_FALSE(search::spotOn(role)) << "All else is masked.";
    // The building moves with the size of the stage, and the hand has to follow it.
    resizeStage(lowestStage);
    EXPECT_TRUE(showsTheBuilding());

    const auto window = open<StrengthAddWin>();
    // A window on top takes over: the hand leaves the building, and the window's own button can be
    // touched in spite of the mask. Closing it brings the hand back.
    EXPECT_FALSE(showsTheBuilding());
    EXPECT_TRUE(search::spotOn(search::first("btn2")));
    window->close();
    EXPECT_TRUE(showsTheBuilding());

    tapAt(NewbiePointer::places().at(0));
    EXPECT_FALSE(NewbiePointer::leads());
    // The touch has lifted the mask. Either the role panel can be reached again, or the building
    // has opened a window that covers it.
    EXPECT_TRUE(search::spotOn(role) || !WindowBase::opened().empty());
    comeToRest();
}

TEST_F(Guides, LetGoOfAButtonThatAsksTheServer) {
    console("set strength 10");
    open<StrengthAddWin>();
    ASSERT_TRUE(lesson->pointAt(search::first("btn2")));
    step();
    tapAt(NewbiePointer::places().at(0));
    comeToRest();
    // Exactly one request shows that the guide let the touch through once, and the hand must be
    // gone after it.
    EXPECT_EQ(timesAsked("/store/buyStrength"), 1);
    EXPECT_FALSE(NewbiePointer::leads());
}

} // namespace
} // namespace zizod
