/*
 * Drives the shared controls by touches and by passing time, and reads the result from what is on
 * the stage. ExpBar and Hold build a control together with its targets and counters, while the
 * Widgets tests put effects on the UI layer or open windows. The waits between touches and checks
 * are part of the cases: changing one changes what should be visible.
 */
#include "controls/progress_bar.h"
#include "display/quad.h"
#include "features/common/drop_effect.h"
#include "features/common/exp_bar_control.h"
#include "features/common/long_touch_control.h"
#include "features/common/number_up_eff.h"
#include "features/common/paging_list.h"
#include "features/common/player_icon_panel.h"
#include "features/common/title_match_help_win.h"
#include "messages/fashion.h"
#include "messages/pet.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "ui/popups.h"
#include "ui/screen_fixture.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

// The control is given just the view, so the two children must have their names and be in it
// before a test makes one.
struct ExpBar : StageFixture {
    ExpBar() {
        bar->name("bar");
        txt->name("txt");
        view->add(bar);
        view->add(txt);
    }

    const Ref<Container> view = show<Container>();
    const Ref<ProgressBar> bar = make<ProgressBar>();
    const Ref<UITextField> txt = make<UITextField>(100, 30);
};

TEST_F(ExpBar, TellsCountsPercentsAndFull) {
    // The percentage is cut, not rounded: 2 of 3 is 66.7 and shows 66%. 29 of 100 must still show
    // 29%, though 0.29 * 100 comes out just below 29 in floating point. A maximum of 0 gives 0%.
    const struct {
        int current, max;
        bool percent, needMax;
        const char* text;
    } cases[] = {{120, 300, false, true, "120/300"}, {3, 3, false, false, "3/3"},  {4, 3, false, true, "MAX"},
                 {2, 3, true, true, "66%"},          {29, 100, true, true, "29%"}, {5, 0, true, true, "0%"}};
    for (const auto& one : cases) {
        const auto control = make<ExpBarControl>(view, one.percent);
        control->value(one.current, one.max, {.isNeedMax = one.needMax});
        EXPECT_EQ(txt->text(), one.text);
        EXPECT_EQ(control->isMax(), txt->text() == "MAX");
    }
}

TEST_F(ExpBar, RunsThroughFullOnlyForALevelGained) {
    const auto control = make<ExpBarControl>(view);
    // Runs 50 steps of 0.01 s and keeps the bar's highest value, since the final value does not
    // tell whether it went through full.
    const auto highestOnTheWay = [&](int current, int max, BarChange change) {
        control->value(current, max, change);
        double highest = 0;
        for (int frame = 0; frame < 50; ++frame) {
            step(0.01);
            highest = std::max(highest, bar->value());
        }
        EXPECT_NEAR(bar->value(), double(current) / max, 1e-6);
        return highest;
    };
    EXPECT_LT(highestOnTheWay(50, 100, {}), 0.51);
    // Going from 50 of 100 to 20 of 200 is a level gained: the bar fills up before it settles at
    // 0.1.
    EXPECT_GT(highestOnTheWay(20, 200, {}), 0.99);
    EXPECT_LT(highestOnTheWay(30, 100, {.reset = true}), 0.31);
    // This starts a motion towards 0.02, and the next call sets 0.1 at once. Were the motion still
    // alive, the bar would pass the limit of 0.11 on its way through full.
    control->value(10, 500);
    EXPECT_LT(highestOnTheWay(50, 500, {.needMove = false}), 0.11) << "the motion before it has ended";
}

// second lies at x 200 to 300, so touches at x 50 hit first and those at x 250 hit second.
struct Hold : StageFixture {
    Hold() {
        second->x(200);
        control->addTouchTarget(first);
        control->addTouchTarget(second);
    }

    bool allowed = true;
    int steps = 0, ends = 0;
    const Ref<Quad> first = show<Quad>(100, 100), second = show<Quad>(100, 100);
    const Ref<LongTouchControl> control = make<LongTouchControl>(
        LongTouchControl::Steps{[this] { return allowed; }, [this] { ++steps; }, [this] { ++ends; }});
};

TEST_F(Hold, RepeatsForOneFingerUntilThatIsLifted) {
    sendTouch(Phase::began, {50, 50}, 1);
    EXPECT_EQ(steps, 1);
    sendTouch(Phase::began, {250, 50}, 2);
    sendTouch(Phase::ended, {250, 50}, 2);
    pass(0.36);
    EXPECT_EQ(control->touchTarget(), first);
    sendTouch(Phase::ended, {500, 500}, 1);
    allowed = false;
    tapOn(second);
    pass(0.5);
    // One step at the press and three in the 0.36 s held. The second finger, the wait after
    // lifting and the refused tap add none. The lift ends the hold although it is outside both
    // targets.
    EXPECT_EQ(steps, 4);
    EXPECT_EQ(ends, 1);
}

TEST_F(Hold, EndsAlsoAfterAStopOrWithoutItsTargetButNotWhenForgotten) {
    const std::function<void()> breaks[] = {[&] { control->stop(); }, [&] { control->forget(); },
                                            [&] { first->dispose(); }};
    std::vector<int> endsSoFar;
    for (const auto& breakOff : breaks) {
        sendTouch(Phase::began, {50, 50});
        breakOff();
        pass(0.5);
        sendTouch(Phase::ended, {50, 50});
        endsSoFar.push_back(ends);
    }
    EXPECT_EQ(steps, 3);
    // stop() reports an end, forget() does not, and disposing the target does: 1, 1, 2. The
    // disposal comes last because first cannot be pressed after it.
    EXPECT_THAT(endsSoFar, testing::ElementsAre(1, 1, 2));
}

using Widgets = ScreenFixture;

TEST_F(Widgets, GainsRiseOneAfterAnotherAndGo) {
    const auto before = make<PetDto>(), now = make<PetDto>();
    now->armor = 3, now->hp = 120, now->backHp = 7;
    const auto effect = NumberUpEff::hero(*before, *now), none = NumberUpEff::hero(*now, *now);
    effect->place(360 - NumberUpEff::MIDDLE, 600);
    Layers::uiLayer()->add(effect);
    Layers::uiLayer()->add(none);
    pass(1.3);
    ASSERT_EQ(effect->count(), 3);
    EXPECT_EQ(as<UITextField>(effect->at(1))->text(), "血量+120");
    EXPECT_LT(effect->at(0)->y(), effect->at(1)->y());
    EXPECT_FALSE(none->onStage());
    savePicture("gains");
    pass(2);
    // After 3.3 s the effect is still there; by 3.9 s it has removed itself.
    EXPECT_TRUE(effect->onStage());
    pass(0.6);
    EXPECT_FALSE(effect->onStage());
    EXPECT_FALSE(NumberUpEff::godSoulInfoDto(*make<GodSoulInfoDto>(), *make<GodSoulInfoDto>()));
}

TEST_F(Widgets, ThePagerShowsOneCardAtATimeAndMakesEachOnce) {
    std::vector<Ref<DisplayObject>> made;
    const List::View card = [&](int index) {
        made.push_back(make<Quad>(636, 740, 0x405080 << index));
        made.back()->name(std::to_string(index));
        return made.back();
    };
    const auto window = open<PagingWin>(3, card, 1);
    // Reads the names of the objects near the left and right edges, so <11> means that card 1
    // fills the width and both arrows are there.
    const auto seen = [] {
        pass(0.4);
        const auto at = [](double x) { return objectAt({x, 400})->name(); };
        return (search::first("previousBtn") ? "<" : "") + at(45) + at(675) + (search::first("nextBtn") ? ">" : "");
    };
    EXPECT_EQ(seen(), "<11>");
    savePicture("pager");
    drag({600, 400}, {100, 400});
    EXPECT_EQ(seen(), "<11>");
    tapOn("nextBtn");
    EXPECT_EQ(seen(), "<22");
    tapOn("previousBtn");
    tapOn("previousBtn");
    EXPECT_EQ(seen(), "00>");
    // The cards are 0 to 2, so 7 is out of range and changes nothing.
    window->pager()->select(7);
    EXPECT_EQ(seen(), "00>");

    post(PagingList::PAGING_CLOSE);
    EXPECT_TRUE(window->disposed());
    // Card 1 was shown twice but made once.
    EXPECT_EQ(made.size(), 3u);
    for (const auto& one : made) EXPECT_TRUE(one->disposed());
}

TEST_F(Widgets, AHeadIsBuiltOnceAndReportsTouches) {
    const auto head = make<PlayerIconPanel>(-1);
    Layers::uiLayer()->add(head);
    EXPECT_EQ(head->count(), 0);
    head->icon(10002);
    const auto picture = head->at(0);
    head->icon(10002);
    EXPECT_EQ(head->at(0), picture);
    head->icon(11003);
    EXPECT_TRUE(picture->disposed());

    std::string heard;
    head->setFun([&] { heard += "old "; });
    // The second setFun replaces the first, so "old" is not heard. The first callback runs at the
    // press and the second at the release.
    head->setFun([&] { heard += "down "; }, [&] { heard += "up"; });
    tapOn(head);
    EXPECT_EQ(heard, "down up");
    savePicture("head");
}

TEST_F(Widgets, RulesScrollWhenLongAndShortenTheirPaperWhenShort) {
    const auto heightOf = [](const char* name) { return search::first(name)->height(); };
    TitleMatchHelpWin::openHelp();
    settle();
    EXPECT_TRUE(search::first("~锦标赛说明"));
    // What the paper adds around the list, kept to check that a short text shrinks both by the
    // same amount.
    const double margin = heightOf("10094/bg") - heightOf("addList");
    savePicture("rules");
    tapAt({5, 5});
    EXPECT_FALSE(openedWindow<TitleMatchHelpWin>());

    TitleMatchHelpWin::openHelp("", std::string(900, 'x'));
    settle();
    // The end of the list's scroll range: above 0 there is something to scroll, at 0 there is not.
    EXPECT_GT(as<List>(search::first("addList"))->end().y, 0);
    tapOn("closeBtn");

    TitleMatchHelpWin::openHelp("签到", "每天一次。\n<font color='#ed5000'>VIP</font>双倍。");
    settle();
    EXPECT_LT(heightOf("addList"), 130);
    EXPECT_EQ(as<List>(search::first("addList"))->end().y, 0);
    EXPECT_NEAR(heightOf("10094/bg") - heightOf("addList"), margin, 0.01);
}

TEST_F(Widgets, TheBurstPaysOutOnceAtItsEndOrWhenCutShort) {
    int paid = 0;
    const auto burst = [&](DropEffect::Type type) {
        return DropEffect::openDropEffect({600, 40}, type, Callback<>(scope, [&] { ++paid; }));
    };
    const auto coins = burst(DropEffect::TYPE_MONEY);
    pass(0.6);
    savePicture("burst");
    pass(0.8);
    savePicture("burst_late");
    EXPECT_EQ(paid, 0);
    EXPECT_TRUE(objectAt({5, 1200})->isInside(*coins));
    pass(0.7);
    EXPECT_EQ(paid, 1);
    EXPECT_TRUE(coins->disposed());

    burst(DropEffect::TYPE_POINT);
    pass(1);
    // Clearing the popups after 1 s cuts the burst short and pays; the 2 s that follow must not
    // pay again.
    Popups::instance().clear();
    pass(2);
    EXPECT_EQ(paid, 2);
}

} // namespace
} // namespace zizod
