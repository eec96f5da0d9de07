/*
 * Opens windows with real layouts and follows them through loading, building, use and end,
 * including ends that come early, throw or accompany a new session. PotionWin has a button, a
 * listener and a value to act on, while Probe takes its build step from the test. The last tests
 * deal with the fit to the stage, the loading mask and timed popups. Since the fixture removes the
 * art of layout 114, a window with that layout is still loading just after openWindow().
 */
#include "controls/tap.h"
#include "platform/loop.h"
#include "shell/assets.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/session.h"
#include "ui/loading_tip.h"
#include "ui/notice.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/screen_fixture.h"
#include "views/ui10441.h"
#include "views/ui114.h"

namespace zizod {
namespace {

/// A small window with a button, a listener and a value.
class PotionWin : public Window<UI114> {
public:
    explicit PotionWin(int potions) : Window({.closeOutside = true}), potions_(potions) {}

private:
    void build() override {
        tap(view->btn0, [this] { drink(); });
        // Bound to the window's scope, so the listener goes when the window ends.
        on(scope(), "potion_found", [this] { setPotions(potions_ + 1); });
        setPotions(potions_);
    }
    void drink() {
        if (potions_ == 0) return red("物品不足");
        setPotions(potions_ - 1);
    }
    // The one place where the count changes after construction, which keeps the label in step with
    // it; build() calls it to fill the label first.
    void setPotions(int count) {
        potions_ = count;
        view->text0->text(gettext("x{0}", potions_));
    }

    int potions_;
};

// Runs a given function as its build step, or nothing, and makes the view reachable for tests.
template<class View> class Probe : public Window<View> {
public:
    explicit Probe(std::function<void(Probe&)> onBuild = {}) : onBuild_(std::move(onBuild)) {}
    using Window<View>::view;

private:
    void build() override {
        if (onBuild_) onBuild_(*this);
    }
    std::function<void(Probe&)> onBuild_;
};

class WindowTest : public ScreenFixture {
public:
    /// So that layout 114 has something to load.
    WindowTest() { Assets::common().remove("114"); }

    // A touch in the middle that meets the stage itself proves that neither a window nor the mask
    // lies there.
    static bool nothingInTheWay() { return objectAt({360, 640}) == &stage() && LoadingTip::buildsInProgress() == 0; }
};

TEST_F(WindowTest, AWindowLoadsBehindTheMaskListensAndClosesByItsButton) {
    bool shown = false;
    // Held weakly: if the test owned the window, it couldn't find out whether anything else still
    // keeps it alive after closing.
    const Weak<PotionWin> window = openWindow<PotionWin>(0);
    window.lock()->whenShown([&] { shown = true; });
    EXPECT_TRUE(LoadingTip::showing() && !shown);
    EXPECT_EQ(openedWindow<PotionWin>(), window.lock());
    settle();
    EXPECT_TRUE(shown && !LoadingTip::showing());

    tapOn("btn0");
    EXPECT_EQ(FloatText::shownText(), "物品不足");
    post("potion_found");
    // The refused drink left the count at 0, so the event raises it to 1.
    EXPECT_EQ(as<UITextField>(search::first("text0"))->text(), "x1");

    tapOn("closeBtn");
    EXPECT_FALSE(window.lock() || openedWindow<PotionWin>());
    EXPECT_FALSE(Dispatcher::instance().hasEventListener("potion_found"));
    EXPECT_TRUE(nothingInTheWay());
}

TEST_F(WindowTest, ATapOutsideClosesOnlyTheUpperWindowAndOnlyIfItAllows) {
    const auto stays = open<Probe<UI114>>();
    const auto lower = open<PotionWin>(1), upper = open<PotionWin>(2);
    // The first tap lands on the upper window itself and closes nothing.
    tapAt({360, 640});
    EXPECT_TRUE(upper->shown());
    tapAt({5, 5});
    EXPECT_TRUE(upper->disposed() && lower->shown());
    EXPECT_EQ(openedWindow<PotionWin>(), lower);
    tapAt({5, 5});
    // With both potion windows gone, this tap meets the lowest window, which wasn't opened with
    // closeOutside and stays.
    tapAt({5, 5});
    EXPECT_TRUE(lower->disposed() && stays->shown());
}

TEST_F(WindowTest, AWindowThatEndsWhileLoadingIsNeverBuilt) {
    const std::function<void(WindowBase&)> ends[] = {&WindowBase::close, &WindowBase::dispose,
                                                     [](WindowBase&) { Session::renew(); }};
    for (const auto& end : ends) {
        // The window opened at the end of the last round has loaded the art again; without
        // removing it, there would be no loading to interrupt.
        Assets::common().remove("114");
        const auto window = openWindow<Probe<UI114>>([](auto&) { ADD_FAILURE() << "it was built"; });
        ASSERT_TRUE(window->loading());
        end(*window);
        EXPECT_TRUE(nothingInTheWay());
        const auto other = open<PotionWin>(1);
        EXPECT_TRUE(other->shown()) << "the abandoned load serves the next window";
        other->close();
    }
}

TEST_F(WindowTest, ABuildThatThrowsOrClosesItsWindowLeavesNothingBehind) {
    std::string reported;
    Loop::get().onError = [&](std::exception_ptr error) { reported += errorText(error); };
    EXPECT_TRUE(open<Probe<UI114>>([](auto&) { throw std::runtime_error("no data"); })->disposed());
    EXPECT_TRUE(open<Probe<UI114>>([](auto& window) { window.close(); })->disposed());
    // The text is appended for each error, so this also shows that the first was reported once and
    // that closing during a build reports none.
    EXPECT_EQ(reported, "no data");
    EXPECT_TRUE(nothingInTheWay());
}

TEST_F(WindowTest, AWindowMayStillAskTheSessionWithWhichItEnds) {
    std::string sceneAtEnd = "unknown";
    const auto window = open<PotionWin>(1);
    // The start value "unknown" would remain if the callback never ran.
    window->scope().atEnd([&] { sceneAtEnd = Scenes::sceneName(); });
    Session::renew();
    EXPECT_EQ(sceneAtEnd, "");
    EXPECT_TRUE(nothingInTheWay());
}

TEST_F(WindowTest, WindowsAndScreensFitEveryStage) {
    const auto screen = open<Probe<UI10441>>();
    const auto window = open<Probe<UI114>>();
    const Point size = *window->view->designSize();
    for (const int height : {lowestStage, highestStage, 1280}) {
        resizeStage(height);
        // The middle of the window's design must meet the middle of the stage, and below, the foot
        // of a full screen must meet its lower edge.
        const Point middle = window->toStage({size.x / 2, size.y / 2});
        EXPECT_NEAR(middle.x, 360, 1);
        EXPECT_NEAR(middle.y, height / 2.0, 1);
        const Point foot = screen->toStage({360, Layers::screenHeight()});
        EXPECT_NEAR(foot.x, 360, 0.01);
        EXPECT_NEAR(foot.y, height, 0.01);
    }
}

TEST_F(WindowTest, TheMaskGoesWithTheLastBuildOrRequest) {
    // b: a build begins, r: a request, q: a quiet one; capitals end them. s: shown by hand.
    const std::pair<std::string_view, bool> cases[] = {
        {"bbrBR", true}, {"bbrBRB", false}, {"brBR", false}, {"q", false},    {"rqR", true},
        {"rqRQ", false}, {"bqBQ", false},   {"sqQ", true},   {"rqRsQ", true}, {"Rr", true},
    };
    for (const auto& [steps, showing] : cases) {
        // Each case needs a new stage, or requests left open by the case before would count.
        Stage::reset();
        Scope screens;
        std::vector<Task> builds;
        for (const char what : steps) {
            if (what == 'b') builds.push_back(LoadingTip::holdForBuild(screens));
            if (what == 'B') builds.back().cancel(), builds.pop_back();
            if (what == 'r' || what == 'q') LoadingTip::requestSent(what == 'q');
            if (what == 'R' || what == 'Q') LoadingTip::requestEnded(what == 'Q');
            if (what == 's') LoadingTip::show();
        }
        EXPECT_EQ(objectAt({1, 1279}) != &stage(), showing) << steps;
    }
}

TEST_F(WindowTest, TheMaskShowsItsAnimationAfterTheShortestDelayAskedFor) {
    LoadingTip::show();
    pass(0.9);
    EXPECT_FALSE(search::first("loadingTip"));
    LoadingTip::hide();
    // Hiding starts the delay anew: had it run on, 0.9 + 0.2 = 1.1 s would have passed by the next
    // check.
    LoadingTip::show();
    pass(0.2);
    EXPECT_FALSE(search::first("loadingTip"));
    LoadingTip::show(0);
    // Asks for the usual delay again, which must not lengthen the delay of 0 already asked for.
    LoadingTip::show();
    step();
    EXPECT_TRUE(search::first("loadingTip"));
    resizeStage(highestStage);
    EXPECT_NE(objectAt({1, highestStage - 1}), &stage());
}

TEST_F(WindowTest, ATimedPopupCountsDownAndTakesItsHintAlong) {
    Popups::instance().addPopUpTimeoutClose(3000, make<Container>());
    pass(1.1);
    // Of 3000 ms one full second has passed, which leaves 2. Position 0 means that the hint's
    // words come first in the layer.
    EXPECT_EQ(search::words(Layers::topLayer()).find("2秒后自动关闭"), 0u);
    pass(2);
    EXPECT_EQ(Layers::topLayer()->count(), 0);
}

} // namespace
} // namespace zizod
