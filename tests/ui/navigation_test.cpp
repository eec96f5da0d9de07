/*
 * Drives windows and scene switches the way a player would and compares what is visible, from the
 * bottom up, with a string of names. One page template supplies window classes without a layout,
 * so the way back can be tested with names alone. Switches to the map store their two callbacks in
 * the fixture, which lets a test decide when data arrives or fails, while battles run behind a
 * curtain on the test's clock. A build can be made to throw by name, and the loop's error handler
 * accepts only that error.
 */
#include "display/quad.h"
#include "platform/loop.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/session.h"
#include "ui/loading_tip.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/screen_fixture.h"
#include "ui/stack_manager.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// Compared when a page is built, not when it is opened first, so a test can open a page and then
// let only its reopening fail.
std::string broken;

/// Screens without a layout, told apart by their class and named by their value.
template<int Kind, Back stacking> class Page : public WindowBase {
public:
    explicit Page(std::string title) : WindowBase({.back = stacking}) { name(title); }
    // Replaces the way back to this window: a return opens a new page of the same class under the
    // new title. Handing done to whenShown ends the return only once that page is shown.
    void retitle(std::string title) {
        comeBack([title](Done done) { openWindow<Page>(title)->whenShown(done); });
    }

private:
    void build() override {
        // The text must stay the same as in the fixture's error handler, which fails the test on
        // any other.
        if (name() == broken) throw std::runtime_error("broken");
    }
};

using Hub = Page<1, Back::node>;
using Shop = Page<2, Back::node>;
using Detail = Page<3, Back::yes>;
using Note = Page<4, Back::no>;
using Map = Page<5, Back::node>;

class Navigation : public ScreenFixture {
public:
    Navigation() {
        broken.clear();
        Loop::get().onError = [](std::exception_ptr error) { EXPECT_EQ(errorText(error), "broken"); };
        Scenes::city = {.make = [] { return make<Note>("city"); }};
        // Registered before the first showCity(). Tests still expect 0 after it, so entering the
        // city without a curtain doesn't count.
        on(scope, Scenes::SWITCHOVER_COMPLETE, [this] { ++curtainsOpened; });
        Scenes::showCity();
    }
    // Scenes::city is static and would carry this factory into the next test.
    ~Navigation() override { Scenes::city = {}; }

    /// The scene and the windows above it, from the bottom up.
    static std::string onDisplay() {
        std::vector<std::string> names;
        // The scene layer comes first because it lies below. Children that aren't windows, and
        // hidden windows, are left out.
        for (const auto& layer : {Layers::sceneLayer(), Layers::topLayer()})
            for (const auto& child : layer->children())
                if (as<WindowBase>(child) && child->visible()) names.push_back(child->name());
        return join(names, " ");
    }
    // The number goes into the name, so two switches to the same kind of scene can be told apart.
    static void toBattle(int number) {
        Scenes::changeScene(Scenes::BATTLE, {.make = [=] { return make<Note>("battle" + std::to_string(number)); }});
    }
    void toMap(std::function<void()> shown = {}) {
        // Keeps the callbacks instead of calling them: the switch stays pending until a test calls
        // mapData or noMapData. A later fetch overwrites both.
        const auto fetch = [this](Scope&, auto ready, auto failed) { mapData = ready, noMapData = failed; };
        Scenes::changeScene(Scenes::INSTANCE,
                            {.make = [] { return make<Map>("map"); }, .prepare = fetch, .shown = std::move(shown)});
    }
    static bool takesTouches() { return !LoadingTip::showing() && Layers::tipWinLayer()->count() == 0; }

    std::function<void()> mapData, noMapData;
    int curtainsOpened = 0;
};

TEST_F(Navigation, GoingBackReopensEverythingDownToTheNearestFullScreen) {
    open<Hub>("hub")->retitle("hub2");
    open<Detail>("detail");
    open<Note>("note");
    const auto shop = open<Shop>("shop");
    EXPECT_EQ(onDisplay(), "city shop");
    // The nearest node below the shop is the hub, so the return starts there and goes on to the
    // detail. The note is Back::no and isn't reopened; the hub comes back under its new title.
    shop->back();
    EXPECT_EQ(onDisplay(), "city hub2 detail");
    openedWindow<Detail>()->close();
    EXPECT_EQ(StackManager::length(), 1);
    openedWindow<Hub>()->back();
    EXPECT_EQ(onDisplay(), "city");
    EXPECT_EQ(StackManager::length(), 0);
}

TEST_F(Navigation, AClassHasOneEntryAndClosingDropsOnlyItsOwn) {
    open<Hub>("first");
    open<Shop>("shop");
    const auto hub = open<Hub>("second");
    const auto detail = open<Detail>("detail");
    // The second hub takes the place of the first one's entry, which leaves shop, hub and detail:
    // 3, not 4.
    EXPECT_EQ(StackManager::length(), 3);
    hub->close();
    // Stepping aside keeps the detail's entry, whereas close() dropped the hub's. The next way
    // back therefore runs from the shop to the detail.
    detail->stepAside();
    EXPECT_EQ(onDisplay(), "city");
    open<Note>("note")->back();
    EXPECT_EQ(onDisplay(), "city shop detail");
}

TEST_F(Navigation, AWayBackMayLeadThroughTheCity) {
    // An entry made by hand whose way back switches the scene before it opens its window. The
    // detail must still end up above the hub.
    StackManager::push({typeid(Hub), true, [](auto done) {
                            Scenes::showCity();
                            openWindow<Hub>("hub")->whenShown(done);
                        }});
    open<Detail>("detail");
    open<Shop>("shop")->back();
    EXPECT_EQ(onDisplay(), "city hub detail");
}

TEST_F(Navigation, APopupThatIsKeptCanBeShownAgainAfterATouchBesideIt) {
    const auto popup = make<Container>();
    int closings = 0;
    // The round that keeps the popup has to come first, since the second one disposes it.
    for (const bool dispose : {false, true}) {
        const auto ground = make<Quad>(720, 1280);
        Popups::instance().addPopUpTouchClose(
            popup, true, true, [&] { return ground; }, dispose, [&] { ++closings; });
        EXPECT_TRUE(ground->onStage());
        tapAt({5, 5});
        EXPECT_EQ(Layers::topLayer()->count(), 0);
        EXPECT_EQ(popup->disposed(), dispose);
    }
    EXPECT_EQ(closings, 2);
}

TEST_F(Navigation, AWindowThatIsStillOpenIsNotDoubledByGoingBack) {
    open<Detail>("detail");
    // The note never covered the detail, so going back finds it open and must not add a second
    // one.
    open<Note>("note")->back();
    EXPECT_EQ(onDisplay(), "city detail");
}

TEST_F(Navigation, WhenTheScreenBeforeCannotBeBuiltTheNextTryLeadsToTheCity) {
    open<Hub>("hub");
    const auto shop = open<Shop>("shop");
    // Set after the hub has been built, so only its reopening throws.
    broken = "hub";
    shop->back();
    EXPECT_EQ(onDisplay(), "city shop");
    // The hub is still broken, but its entry is no longer tried after the first failure.
    shop->back();
    EXPECT_EQ(onDisplay(), "city");
}

TEST_F(Navigation, TheCityIsKeptWhileOtherScenesAreBuiltAnew) {
    const auto city = Scenes::currentScene();
    open<Note>("note");
    bool shown = false;
    toMap([&] { shown = true; });
    EXPECT_EQ(Scenes::sceneName(), Scenes::INSTANCE);
    // Until the data is there, the old scene and its windows stay.
    EXPECT_EQ(onDisplay(), "city note");
    mapData();
    EXPECT_TRUE(shown);
    EXPECT_EQ(onDisplay(), "map");

    const auto map = Scenes::currentScene();
    open<Shop>("shop")->back();
    EXPECT_EQ(Scenes::currentScene(), map);
    EXPECT_EQ(onDisplay(), "map");
    open<Note>("note");
    // The map is the scene already: the note goes and shown runs although mapData isn't called
    // again, and the same map object stays.
    toMap([&] { open<Detail>("detail"); });
    EXPECT_EQ(Scenes::currentScene(), map);
    EXPECT_EQ(onDisplay(), "map detail");
    map->back();
    EXPECT_TRUE(map->disposed());
    EXPECT_EQ(Scenes::currentScene(), city);
    EXPECT_EQ(onDisplay(), "city");
}

TEST_F(Navigation, ABattleIsBuiltBehindTheCurtain) {
    toBattle(1);
    // After 0.3 s the curtain takes touches but the city is still behind it; at 0.9 s the battle
    // has replaced it.
    pass(0.3);
    EXPECT_EQ(onDisplay(), "city");
    EXPECT_TRUE(objectAt({1, 1279})->isInside(*Layers::tipWinLayer()));
    pass(0.6);
    EXPECT_EQ(onDisplay(), "battle1");
    // The curtain lies in the layer of the tips, yet clearing them must neither end it early nor
    // keep it from opening.
    TipWin::clear();
    EXPECT_EQ(curtainsOpened, 0);
    pass(1.5);
    EXPECT_EQ(curtainsOpened, 1);
    EXPECT_TRUE(takesTouches() && Scenes::inBattle());
}

TEST_F(Navigation, ACurtainThatRunsOutInOneSlowFrameWaitsForTheBattle) {
    std::function<void()> battleData;
    const auto fetch = [&](Scope&, auto ready, auto) { battleData = ready; };
    Scenes::changeScene(Scenes::BATTLE, {.make = [] { return make<Note>("battle"); }, .prepare = fetch});
    // One frame longer than the whole curtain. It must start the fetch and then wait, rather than
    // open on a battle without data.
    step(5);
    ASSERT_TRUE(battleData);
    pass(1);
    EXPECT_EQ(curtainsOpened, 0);
    EXPECT_FALSE(takesTouches());

    battleData();
    pass(1);
    EXPECT_EQ(onDisplay(), "battle");
    EXPECT_EQ(curtainsOpened, 1);
    EXPECT_TRUE(takesTouches());
}

TEST_F(Navigation, OfTwoSwitchesTheLaterWins) {
    toMap();
    toBattle(1);
    pass(0.3);
    toBattle(2);
    // Both answers belong to the map switch that the battles have overtaken, so neither may have
    // an effect.
    mapData();
    noMapData();
    pass(3);
    EXPECT_EQ(onDisplay(), "battle2");
    EXPECT_EQ(curtainsOpened, 1);

    Scenes::showCity();
    toBattle(3);
    pass(0.3);
    // Calling off the third battle must give touches back at once, and its curtain never counts as
    // opened.
    Scenes::showCity();
    EXPECT_TRUE(takesTouches());
    pass(3);
    EXPECT_EQ(onDisplay(), "city");
    EXPECT_EQ(curtainsOpened, 1);
}

TEST_F(Navigation, ASwitchThatFailsChangesNothingAndCanBeTriedAgain) {
    broken = "battle1";
    // One switch fails while building its scene, the other while fetching data; both must leave
    // the city as it was.
    const std::function<void()> failures[] = {
        [] { toBattle(1); },
        [this] { toMap(), noMapData(); },
    };
    for (const auto& attempt : failures) {
        attempt();
        pass(1);
        EXPECT_EQ(onDisplay() + " " + Scenes::sceneName(), "city city");
        EXPECT_TRUE(takesTouches());
    }
    toMap();
    mapData();
    EXPECT_EQ(onDisplay(), "map");
}

TEST_F(Navigation, APlayerWithoutASceneIsLedToTheCity) {
    const auto shop = open<Shop>("shop");
    Scenes::clear();
    pass(1);
    // An open window is enough to keep the player from being moved; the city follows only after it
    // closes.
    EXPECT_EQ(onDisplay(), "shop");
    shop->close();
    pass(1);
    EXPECT_EQ(onDisplay(), "city");

    Scenes::clear(true);
    // With the city broken as well, the failed switch has nothing to fall back on. The name is
    // cleared before the tap so that the new attempt succeeds.
    broken = "city";
    toMap();
    noMapData();
    broken.clear();
    step();
    tapOn("~确定");
    EXPECT_EQ(onDisplay(), "city");
}

TEST_F(Navigation, ANewSignInLeavesNoScreenOfTheOldOne) {
    const auto city = Scenes::currentScene();
    toBattle(1);
    pass(3);
    open<Hub>("hub");
    toMap();
    Session::renew();
    // Data for a switch begun in the old session arrives late and must not bring up its map.
    mapData();
    pass(1);
    EXPECT_TRUE(city->disposed());
    EXPECT_EQ(onDisplay(), "");
    EXPECT_EQ(StackManager::length(), 0);
}

TEST_F(Navigation, AWindowThatThrowsAsItEndsStopsNeitherASwitchNorANewSignIn) {
    const auto openFaulty = [] {
        open<Note>("below");
        // Put between two others, so that a walk stopped by the error would leave a neighbour on
        // display.
        open<Note>("faulty")->scope().atEnd([] { throw std::runtime_error("broken"); });
        open<Note>("above");
    };
    openFaulty();
    toBattle(1);
    pass(3);
    EXPECT_EQ(onDisplay(), "battle1");

    openFaulty();
    Loop::get().event(Session::renew);
    EXPECT_EQ(onDisplay(), "");
    Scenes::showCity();
    EXPECT_EQ(onDisplay(), "city");
}

TEST_F(Navigation, TheTutorialsBattleCannotBeLeft) {
    const auto battle = make<Note>("lesson");
    battle->load([&] { Scenes::changeSceneByInstance(battle, ""); });
    // ScreenFixture's destructor takes this lock off again.
    Scenes::locked = [] { return true; };
    Scenes::showCity();
    EXPECT_EQ(onDisplay(), "lesson");
    EXPECT_TRUE(Scenes::inBattle());
}

} // namespace
} // namespace zizod
