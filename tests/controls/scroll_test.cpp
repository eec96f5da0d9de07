/*
 * Checks a ScrollBox, the List built on rows made when needed, and the KeptList that ties rows to
 * records by id. Fingers and wheel move the content, frames let it glide, spring back or settle on
 * a page, and the tests then read position and the places of children. The boxes are 300 by 400
 * and the sizes inside are round, so the furthest position is the content's length less 400. List
 * rows are named after their index, which is how a test finds them again.
 */
#include "controls/control_fixture.h"
#include "controls/kept_list.h"
#include "controls/tap.h"
#include "display/quad.h"

namespace zizod {
namespace {

using testing::ElementsAre;

/// A box of 300 by 400 round content that is 2,000 high.
struct Scrolling : ControlFixture {
    // The box already exists here, since its initialiser runs before this body. With 2,000 of
    // content the position can reach 1,600.
    Scrolling() {
        box->size(300, 400);
        box->content().add(make<Quad>(300, 2000));
        put(box);
    }
    Ref<ScrollBox> box = make<ScrollBox>();
};

TEST_F(Scrolling, FollowsTheFingerGlidesOnAndRests) {
    dragBy({100, 300}, {-80, -200});
    pass(1);
    EXPECT_NEAR(box->position().y, 200, 1e-6);
    EXPECT_EQ(box->position().x, 0);

    listen(box, {"scrollStart", "scrollEnd"});
    dragBy({100, 300}, {0, -200}, 0.2, true);
    EXPECT_TRUE(box->isScrolling());
    pass(3);
    // The drag takes it from 200 to 400, and the glide from about 1,000 a second adds the rest,
    // hence the wide tolerance.
    EXPECT_NEAR(box->position().y, 790, 30);
    EXPECT_FALSE(box->isScrolling());
    EXPECT_EQ(heard(), "scrollStart scrollEnd");
}

TEST_F(Scrolling, SpringsBackFromBeyondItsEndsOnlyWhenElastic) {
    for (const bool elastic : {true, false}) {
        box->elastic(elastic);
        double least = 0;
        // The listener refers to the least of this round, so the next round has to replace it and
        // not add a second one.
        box->setEventListener(scope, "scroll", [&] { least = std::min(least, box->position().y); });
        box->scrollToPosition(0, 300);
        // The finger itself stops at 300 - 250 = 50. Only the glide can carry the box past 0.
        dragBy({100, 50}, {0, 250}, 0.1, true);
        pass(2);
        EXPECT_EQ(least < 0, elastic);
        EXPECT_EQ(box->position().y, 0);
        EXPECT_FALSE(box->isScrolling());
    }
}

TEST_F(Scrolling, ADragOrAFingerThatStopsAGlideIsNoTap) {
    int taps = 0;
    const auto button = plainButton();
    button->size(150, 2000);
    box->content().add(button);
    tap(button, [&] { ++taps; });
    tap(box->content().at(0), [&] { ++taps; });
    // The button covers the left 150, so x = 50 touches it and x = 250 the quad behind. Both must
    // behave alike.
    for (const double x : {50, 250}) {
        box->scrollToPosition(0, 0);
        dragBy({x, 300}, {0, -100}, 0.1, true);
        tapAt({x, 200});
        // Read just after the tap that caught the glide. Had the box gone on gliding, the position
        // would differ half a second later.
        const Point stoppedAt = box->position();
        pass(0.5);
        EXPECT_EQ(box->position(), stoppedAt);
        EXPECT_EQ(taps, 0);
        dragBy({x, 300}, {0, -5});
        EXPECT_EQ(std::exchange(taps, 0), 1) << "a trembling finger still taps";

        dragBy({x, 300}, {0, -100}, 0.1, true);
        pass(1);
        EXPECT_TRUE(box->isScrolling());
        tapAt({x, 200});
        EXPECT_EQ(std::exchange(taps, 0), 1) << "so does one on a box that has almost stopped";
    }
}

TEST_F(Scrolling, AClaimedFingerDoesNotScroll) {
    box->content().addEventListener(scope, "touch", [&](TouchEvent& touch) { touch.claim(&box->content()); });
    dragBy({100, 300}, {0, -200});
    EXPECT_EQ(box->position().y, 0);
}

TEST_F(Scrolling, ADragEndsAlsoWhenItsRowKeepsTheEndToItself) {
    // The box cannot count on the end of a touch bubbling up from its content. If it missed it, it
    // would stay pulled beyond its end and go on scrolling.
    box->content().addEventListener(scope, "touch", [](TouchEvent& touch) {
        if (touch.phase == Phase::ended) touch.stopPropagation();
    });
    dragBy({100, 100}, {0, 200});
    pass(1);
    EXPECT_EQ(box->position().y, 0);
    EXPECT_FALSE(box->isScrolling());
}

TEST_F(Scrolling, TheNewestFingerTakesOver) {
    sendTouch(Phase::began, {100, 100}, 7);
    dragBy({100, 300}, {0, -200});
    EXPECT_NEAR(box->position().y, 200, 1e-6);
}

TEST_F(Scrolling, AFingerOnTheBareStageDoesNotTakeItOver) {
    // Finger 7 stays down on the box while another drags outside it. Its own later move of 50 must
    // still count from where it began.
    sendTouch(Phase::began, {100, 300}, 7);
    dragBy({500, 900}, {0, -200});
    sendTouch(Phase::moved, {100, 250}, 7);
    EXPECT_EQ(box->position().y, 50);
}

TEST_F(Scrolling, ContentThatShrinksDuringAGlideStaysInSight) {
    box->scrollToPosition(0, 1000);
    dragBy({100, 300}, {0, -100}, 0.1, true);
    // The content now ends at 500 - 400 = 100, far above the present position, so the next layout
    // must pull the box back and end the glide's hold on it.
    box->content().at(0)->height(500);
    box->relayout();
    step();
    EXPECT_EQ(box->position().y, 100);
}

TEST_F(Scrolling, AJumpIsToldWithTheNextLayoutAndAHandlerMaySetItBack) {
    listen(box, {"scrollStart", "scroll", "scrollEnd"});
    box->scrollToPosition(0, 9999);
    EXPECT_EQ(box->position().y, 1600);
    EXPECT_EQ(heard(), "");
    step();
    EXPECT_EQ(heard(), "scrollStart scroll scrollEnd");

    // The handler moves the box from within its own scroll event. The drag asks for 1600 - 300 =
    // 1300, and the handler holds it at 1500.
    box->addEventListener(scope, "scroll", [&] { box->scrollToPosition(0, std::max(box->position().y, 1500.0)); });
    dragBy({100, 50}, {0, 300});
    EXPECT_EQ(box->position().y, 1500);
}

TEST_F(Scrolling, WheelNotchesAddUp) {
    sendWheel({100, 100}, 0, 1);
    pass(1);
    const double notch = box->position().y;
    EXPECT_GT(notch, 0);
    sendWheel({100, 100}, 0, 1);
    step();
    // This notch arrives one frame after the last, while the box is still moving. It must add to
    // the goal and not to the position reached so far, or the sum would fall short of three.
    sendWheel({100, 100}, 0, 1);
    pass(1);
    EXPECT_DOUBLE_EQ(box->position().y, 3 * notch);
}

TEST_F(Scrolling, PagesTurnForAFlickOrHalfTheirLength) {
    box->pages(true);
    step();
    EXPECT_EQ(box->pageCount(), 5);
    // Each move starts from the page where the last one ended. At rest, 100 of 400 falls back and
    // 250 turns the page. A flick turns it at 100 already, but a flick of 250 still turns only
    // one.
    const struct {
        double distance;
        bool flicks;
        int page;
    } moves[] = {{-100, false, 0}, {-100, true, 1}, {-250, false, 2}, {-250, true, 3}, {100, true, 2}};
    for (const auto& move : moves) {
        dragBy({100, 280}, {0, move.distance}, 0.1, move.flicks);
        pass(1);
        EXPECT_EQ(box->position().y, 400 * move.page);
    }
}

TEST_F(Scrolling, FlowsPlaceTheChildren) {
    // The seventh child tells whether all before it were placed well. In the column it stands at
    // 20 + 6 * 110 = 680, and the end is 680 + 100 + 30 - 400 = 410. In the row a gap of -20 gives
    // 6 * 70 = 420. The paged tiles hold 3 by 2 on a page, so it opens the second at 300 + 7.
    const struct {
        Flow flow;
        bool pages;
        Point last, end;
    } cases[] = {
        {{.gapY = 10, .left = 5, .top = 20, .bottom = 30}, false, {5, 680}, {0, 410}},
        {{.kind = Flow::row, .gapX = -20, .across = Side::middle}, false, {420, 150}, {210, 0}},
        {{.kind = Flow::tiles, .gapX = 10, .gapY = 10, .across = Side::end}, false, {10, 220}, {0, 0}},
        {{.kind = Flow::tiles, .lines = 2}, false, {0, 300}, {0, 0}},
        {{.kind = Flow::tilesAcross, .lines = 2, .gapX = 5, .left = 7}, true, {307, 0}, {300, 0}},
    };
    box->content().removeAll();
    for (int i = 0; i < 7; ++i) box->content().add(make<Quad>(90, 100));
    for (const auto& one : cases) {
        box->flow(one.flow);
        box->pages(one.pages);
        step();
        const auto last = box->content().at(6);
        EXPECT_EQ((Point{last->x(), last->y()}), one.last) << &one - cases;
        EXPECT_EQ(box->end(), one.end) << &one - cases;
    }
}

/// A list of 300 by 400 whose rows are named after their index.
struct Lists : ControlFixture {
    Lists() { list->size(300, 400); }
    void fill(
        int count, std::function<double(int)> height = [](int) { return 100; }, double width = 300) {
        // The list calls this whenever it needs a row, long after fill has returned, so height and
        // width are captured by copy. asked counts the rows really made.
        list->rows(count, [=, this](int index) {
            ++asked;
            const auto row = make<Quad>(width, height(index));
            row->name(std::to_string(index));
            return row;
        });
    }
    // Works only for a row that the list holds at the moment, as find has no others to look
    // through.
    Rect place(int index) { return list->content().find(std::to_string(index))->bounds(list); }

    Ref<List> list = make<List>();
    int asked = 0;
};

TEST_F(Lists, HoldOnlyTheRowsInSightAndScrollOnWhenTheTouchedOneHasGone) {
    listen(list, {"created", "rowAdded"});
    fill(10'000);
    put(list);
    EXPECT_EQ(heard(), "rowAdded rowAdded rowAdded rowAdded created");
    EXPECT_EQ(asked, 4);

    // The touched row leaves the content on the way, and the finger leaves the list, but the drag
    // goes on. At 850 the rows 8 to 12 are in sight, five of them, with row 9 at 900 - 850 = 50.
    dragBy({100, 390}, {0, -850}, 0.5);
    pass(1);
    EXPECT_NEAR(list->position().y, 850, 1e-6);
    EXPECT_FALSE(list->isScrolling());
    EXPECT_EQ(list->content().count(), 5);
    EXPECT_EQ(place(9).y, 50);
    EXPECT_EQ(list->selectedIndex(), -1);
}

TEST_F(Lists, RowsOfUnknownHeightNeitherMissTheEndNorJumpOnTheWayBack) {
    // Heights run through 40, 70, 100, 130 and 160, so the list cannot work out where a row lies
    // before it has made those around it.
    const auto height = [](int index) { return 40 + index % 5 * 30; };
    fill(1000, height);
    list->scrollToEnd();
    put(list);
    EXPECT_EQ(place(999).bottom(), 400);

    const double before = place(997).y;
    dragBy({100, 10}, {0, 300});
    // The rows above get their true heights only during this drag. Corrections must go unseen:
    // what is in sight moves with the finger.
    EXPECT_NEAR(place(997).y, before + 300, 1);
    EXPECT_EQ(place(996).bottom(), place(997).y);

    list->scrollToRow(500, 0.3);
    pass(1);
    EXPECT_EQ(place(500).y, 0);
}

TEST_F(Lists, AnEmptyOneCanBeScrolled) {
    fill(0);
    put(list);
    list->scrollToRow(0);
    pass(0.1);
    list->scrollToRow(0, 0.1);
    pass(0.2);
    EXPECT_EQ(list->position(), Point());
}

TEST_F(Lists, ATapSelectsAndTheSelectionStaysOnItsItem) {
    fill(10);
    listen(put(list), {"change", "triggered"});
    // The point at 250 lies in row 2. The second tap triggers it again but changes nothing.
    tapAt({100, 250});
    tapAt({100, 250});
    EXPECT_EQ(heard(), "change triggered triggered");
    // A row put in before the selected one makes 3 of 2, and taking one out before it makes 2
    // again, both without an event. Only erasing the selected row itself sends a change.
    list->inserted(0);
    EXPECT_EQ(list->selectedIndex(), 3);
    list->erased(1);
    EXPECT_EQ(list->selectedIndex(), 2);
    list->erased(2);
    EXPECT_EQ(list->selectedIndex(), -1);
    EXPECT_EQ(heard(), "change");
}

TEST_F(Lists, WideRowsTakeALineOfTheirOwn) {
    list->flow({.kind = Flow::tiles});
    list->wide([](int index) { return index % 5 == 0; });
    fill(
        10, [](int index) { return index % 5 ? 80 : 30; }, 100);
    put(list);
    // Row 0 fills a line of 30, and 1 to 3 share the next. Row 4 is alone at 110 because 5 needs
    // its own line at 110 + 80 = 190.
    EXPECT_EQ(place(3), (Rect{200, 30, 100, 80}));
    EXPECT_EQ(place(5), (Rect{0, 190, 100, 30}));
    EXPECT_EQ(place(6), (Rect{0, 220, 100, 80}));
}

/// Its name plate stands 20 above it.
struct PlatedRow : DisplayObject {
    // Rows are spaced by this size, while ownBounds, which reaches 20 higher, decides whether a
    // row is in sight.
    std::optional<Point> designSize() const override { return Point{300, 100}; }
    Rect ownBounds() const override { return {0, -20, 300, 120}; }
};

TEST_F(Lists, WhatStandsOutOfARowTakesNoRoomButIsShownInTime) {
    list->rows(10, [](int) { return make<PlatedRow>(); });
    put(list);
    // Row 4 starts at 400, just below the list, but its plate reaches up to 380, so it is held as
    // a fifth row.
    ASSERT_EQ(list->content().count(), 5);
    EXPECT_EQ(list->content().at(4)->y(), 400);
    EXPECT_EQ(list->end().y, 600);
}

struct Hero : Counted {
    Hero(int id, std::string name) : id(id), name(std::move(name)) {}
    int id;
    std::string name;
};

struct HeroRow : Quad {
    HeroRow() : Quad(300, 100) {}
};

TEST_F(Lists, AKeptListKeepsARowForEachId) {
    KeptList<Hero, HeroRow> heroes;
    heroes = {put(list), {}, &Hero::id, [](auto& row, auto& hero) { row->name(hero->name); }};
    // Steps first, as the rows follow the records only with the next layout.
    const auto names = [&] {
        step();
        std::string all;
        for (const auto& row : list->content().children()) all += row->name();
        return all;
    };
    heroes.show({make<Hero>(1, "a"), make<Hero>(2, "b"), make<Hero>(3, "c")});
    EXPECT_EQ(names(), "abc");
    const auto second = heroes.row(2);

    heroes.show({make<Hero>(2, "B"), make<Hero>(1, "A")});
    heroes.add(make<Hero>(4, "D"));
    EXPECT_EQ(names(), "BAD");
    // A record with a known id is filled into the row it had, even when its order and its object
    // are new.
    EXPECT_EQ(heroes.row(2), second);

    std::vector<std::string> picked;
    heroes.onPick([&] { picked.push_back(heroes.selected()->name); });
    heroes.update(make<Hero>(4, "d"));
    tapAt({100, 250});
    // Dropping a row before the selected one shifts the selection without picking again, so picked
    // still has one entry.
    heroes.drop(2);
    EXPECT_EQ(names(), "Ad");
    EXPECT_THAT(picked, ElementsAre("d"));
    EXPECT_EQ(heroes.selected()->id, 4);

    heroes.clear();
    EXPECT_EQ(names(), "");
    EXPECT_FALSE(heroes.row(1));
}

TEST_F(Lists, AKeptListEndsItsRowsInSightOrNotAlsoWhenTheirOwnTapHoldsThem) {
    const std::function<void(KeptList<Hero, HeroRow>&)> endings[] = {
        [](auto& heroes) { heroes.drop(0); }, [](auto& heroes) { heroes.clear(); }, [&](auto&) { list->dispose(); }};
    for (const auto& ending : endings) {
        // The tap handler on a row holds that same row, a cycle that counting references never
        // frees. Only an explicit dispose breaks it.
        KeptList<Hero, HeroRow> heroes = {put(list), {}, &Hero::id, [](auto& row, auto&) { tap(row, [row] {}); }};
        for (int id = 0; id < 20; ++id) heroes.add(make<Hero>(id, ""));
        // Showing row 0 first has it made, and going on to row 10 puts it out of sight before the
        // ending.
        for (const int index : {0, 10}) {
            list->scrollToRow(index);
            step();
        }
        const auto first = heroes.row(0);
        ending(heroes);
        EXPECT_TRUE(first->disposed()) << &ending - endings;
    }
}

TEST_F(Lists, AFillMayChangeOrEndItsList) {
    KeptList<Hero, HeroRow> heroes;
    const std::function<void()> deeds[] = {[&] { heroes.drop(0); }, [&] { heroes.drop(2); }, [&] { heroes.clear(); },
                                           [&] { heroes.add(make<Hero>(9, "")); }, [&] { list->dispose(); }};
    // A copy of each deed, because the fill below empties it.
    for (auto deed : deeds) {
        heroes = {put(list), {}, &Hero::id, [&](auto&, auto& hero) {
                      // The deed is taken out before it runs. It may cause hero 2 to be filled
                      // again, and would otherwise call itself without end.
                      if (hero->id == 2 && deed) std::exchange(deed, nullptr)();
                  }};
        heroes.show({make<Hero>(0, ""), make<Hero>(1, ""), make<Hero>(2, "")});
        step();
        for (int y = 0; const auto& hero : heroes.records()) {
            if (list->disposed()) break;
            // Whatever the deed did, the records left must have rows without gaps: after drop(0),
            // heroes 1 and 2 stand at 0 and 100.
            EXPECT_EQ(heroes.row(hero->id)->bounds(list).y, 100 * y++);
            EXPECT_TRUE(heroes.row(hero->id)->onStage());
        }
    }
}

} // namespace
} // namespace zizod
