/*
 * Tests the bar of counters at the top of a page and what hangs on it: the running numbers, the
 * stamina tip, the banner of notices and the hiding of a covered scene. The first tests use the
 * bar on its own or with the real pages. The later ones set bare pages over a bare city and watch
 * when the city is uncovered and which notices are still queued. Many checks depend on time, so
 * the seconds passed between them matter.
 */
#include "display/quad.h"
#include "features/common/notice_manager.h"
#include "features/common/page.h"
#include "features/growth/open_growth.h"
#include "features/heroes/open_heroes.h"
#include "features/player_fixture.h"
#include "game/data/back_pack_data_model.h"
#include "game/link/player_pushes.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "ui/popups.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using testing::HasSubstr;

using ResourceBar = PlayerFixture;

TEST_F(ResourceBar, CountsGainsUpAndWritesLossesAtOnce) {
    console("set money 999000");
    console("set point 100");
    show<CommonPlayerInfo>(2, 0, 1);
    EXPECT_EQ(wordsIn("resourceBar/1"), "999000");

    // 999000 + 235567 = 1234567, which is written as 123万 when the count has finished; in between,
    // neither end may be seen.
    console("give 1 235567");
    pass(0.1);
    console("give 2 50");
    EXPECT_THAT(wordsIn("resourceBar/1"), testing::Not(testing::AnyOf("999000", "123万")));
    pass(0.2);
    // Falls into the middle of the count from 100 to 150, so the loss has to stop that count as
    // well as write its own number.
    console("set point 7");
    EXPECT_EQ(wordsIn("resourceBar/0"), "7");
    pass(1);
    EXPECT_EQ(wordsIn("resourceBar/0"), "7") << "the count that was running must not write again";
    EXPECT_EQ(wordsIn("resourceBar/1"), "123万");
}

TEST_F(ResourceBar, ShowsOtherCountersAfterAnUpdateAndKeepsThemOnTheStage) {
    makeBelieve();
    int closed = 0;
    const auto bar = show<CommonPlayerInfo>(2, 0, 1);
    EXPECT_FALSE(search::first("btnClose"));
    bar->update(3, 40030, 5, 40, true, [&] { ++closed; });
    EXPECT_EQ(wordsIn("resourceBar/3"), std::to_string(me().capability));
    EXPECT_EQ(wordsIn("resourceBar/5"), std::to_string(me().prestige));
    EXPECT_FALSE(search::first("addBtn"));
    EXPECT_GE(search::first("resourceBar/3")->x(), 0);
    EXPECT_EQ(bar->getPointByType(3), Point{});
    EXPECT_GT(bar->getPointByType(5).x, 400);

    const auto tickets = make<ZizodPackItemDto>();
    // The new pack id makes this a second pack of the same item, so its 1000 must add to the stock
    // and not replace it.
    tickets->packId = "tickets";
    tickets->item = make<ZizodItemDto>();
    tickets->staticId = tickets->item->id = 40030;
    tickets->count = 1000;
    const int before = BackPackDataModel::getItemNum(40030);
    const auto change = make<BackpackChangeDto>();
    change->modifyPacks = {tickets};
    BackPackDataModel::update(change);
    pass(1);
    EXPECT_EQ(wordsIn("resourceBar/40030"), std::to_string(before + 1000));
    tapOn("btnClose");
    EXPECT_EQ(closed, 1);
}

TEST_F(ResourceBar, TheStaminaTipCountsDownUntilAnyTouch) {
    makeBelieve();
    const auto bar = show<CommonPlayerInfo>(2, 0, 1);
    me().strength = me().maxStrength - 3;
    me().buyStrengthTimes = me().vipDto->buyStrengthMaxTimes - 2;
    GameInfo::instance().configDto->RECOVER_STRENGTH_TIME = 6;
    // 90.5 seconds less 10.1 leave 80.4, shown as 1:20. Two further points at 6 minutes add 720
    // seconds, so the full bar is 800 seconds or 13:20 away.
    PlayerInfo::saveStrengthTime(90'500);
    tapOn("2/iconDisplay");
    pass(10.1);
    EXPECT_EQ(wordsIn("strengthTip"), "下次恢复：00:01:20\n回满体力：00:13:20\n剩余购买次数：2");

    // The open tip follows the player's data: with nothing left to recover both times fall to
    // zero, without being opened anew.
    me().strength = me().maxStrength;
    PlayerInfo::saveStrengthTime(0);
    EXPECT_THAT(wordsIn("strengthTip"), HasSubstr("下次恢复：00:00\n回满体力：00:00\n"));
    // After this tap exactly one tip may stand, not a second on top of the first; the tap further
    // down leaves none.
    tapAt({30, 30});
    EXPECT_EQ(search::all("strengthTip").size(), 1);
    tapAt({400, 900});
    EXPECT_FALSE(search::first("strengthTip"));

    tapOn("2/lbl_point");
    EXPECT_TRUE(search::first("strengthTip"));
    // The tip must go with its bar and not stay behind on the stage.
    bar->dispose();
    EXPECT_FALSE(search::first("strengthTip"));
}

/// A full screen with nothing on it; each `N` is a class of its own for the back stack.
template<int N> class BarePage : public WindowBase {
public:
    // Without a style the page has no bar, which is how the bare city is built.
    explicit BarePage(std::optional<PageStyle> style = {}) : WindowBase({.back = Back::node}), style_(style) {}
    int timesUncovered = 0;

    using WindowBase::visible;
    void visible(bool on) override {
        // Has to run before the base class stores the new value: it counts changes from hidden to
        // visible, not repeated calls to show.
        timesUncovered += on && !visible();
        WindowBase::visible(on);
    }

private:
    void build() override {
        add(make<Quad>(720, 1280));
        if (style_) page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, *style_);
    }

    std::optional<PageStyle> style_;
};

TEST_F(ResourceBar, TheNewsRunRightBelowItAndTitlesMakeRoom) {
    const std::tuple<void (*)(), const char*> pages[] = {
        {openHeroes, "heroNameTxt"}, {openEnchanting, "title"}, {openGodSoul, "title"}};
    for (const auto& [openPage, name] : pages) {
        openPage();
        comeToRest();
        const auto title = search::first(name);
        // The resting height is noted before the banner comes, so that the title can be shown to
        // return to it exactly.
        const double rest = title->y();
        push(R"(GeneralBroadcastNotify {"message": "The title makes room."})");
        pass(1);
        const auto bar = search::first("resourceBar"), news = search::first("NOTICE_NAME/band");
        ASSERT_TRUE(news) << name;
        // The two have different parents, so their edges are compared in stage coordinates.
        EXPECT_NEAR(news->toStage({}).y, bar->toStage({0, bar->height()}).y, 0.01);
        EXPECT_GE(title->toStage({}).y, news->toStage({0, news->height()}).y);
        pass(12);
        EXPECT_FALSE(search::first(NoticeManager::NOTICE_NAME));
        EXPECT_EQ(title->y(), rest);
    }
}

struct Pages : PlayerFixture {
    Pages() {
        // Hands out the same object at each call, so the tests can follow its visibility; the
        // member is built before this body runs.
        Scenes::city = {.make = [this] { return city; }};
        Scenes::showCity();
        settle();
    }
    static void notify(const std::string& text) {
        NoticeNotifyProcessor::process(filled<GeneralBroadcastNotify>([&](auto& push) { push.message = text; }));
    }
    static size_t waiting() { return NoticeNotifyProcessor::sNoticeList().size(); }

    Ref<BarePage<0>> city = make<BarePage<0>>();
};

TEST_F(Pages, HideTheSceneUntilTheLastOneHasGone) {
    open<BarePage<1>>(PageStyle{});
    open<BarePage<2>>(PageStyle{});
    tapOn("btnClose");
    settle();
    EXPECT_TRUE(openedWindow<BarePage<1>>());
    // Closing the upper page shows the lower one, and the city must not flash up between them.
    EXPECT_EQ(city->timesUncovered, 0);

    tapOn("btnClose");
    settle();
    EXPECT_TRUE(WindowBase::opened().empty());
    EXPECT_TRUE(city->onStage() && city->visible());

    open<BarePage<1>>(PageStyle{});
    // Clearing the windows together takes another way than the close button, and must uncover the
    // city too.
    Popups::instance().clear();
    EXPECT_TRUE(city->visible());
}

TEST_F(Pages, ASceneWithABarDoesNotCountAsCovering) {
    Scenes::changeScene(Scenes::INSTANCE, {.make = [] { return make<BarePage<3>>(PageStyle{}); }});
    settle();
    const auto map = as<BarePage<3>>(Scenes::currentScene());
    ASSERT_TRUE(map);
    EXPECT_TRUE(map->onStage() && map->visible());
    open<BarePage<1>>(PageStyle{})->close();
    // The one window opened over the scene accounts for one uncovering; a second would mean that
    // the scene's own bar had hidden it.
    EXPECT_EQ(map->timesUncovered, 1);
}

TEST_F(Pages, NoticesPassOneAfterTheOtherInOneBanner) {
    open<BarePage<1>>(PageStyle{.notices = true});
    notify("<font color='#FFCC00'>第一条</font>\n换行");
    const auto banner = search::first(NoticeManager::NOTICE_NAME);
    ASSERT_TRUE(banner);
    EXPECT_EQ(banner->y(), search::first("resourceBar")->height());
    pass(1.1);
    std::string longer;
    for (int i = 0; i < 40; ++i) longer += "长";
    notify(longer);
    // 10.8 seconds in, the first notice is still passing, with its markup gone and its line break
    // turned into a blank.
    pass(9.7);
    EXPECT_EQ(wordsIn("lbl_notice"), "第一条 换行");
    pass(15);
    EXPECT_EQ(wordsIn("lbl_notice"), longer) << "one widening takes five seconds more";
    // A notice stays in the queue while it passes and leaves at its end, so 1 here is the long one
    // itself.
    EXPECT_EQ(waiting(), 1);
    pass(0.5);
    EXPECT_EQ(waiting(), 0);
    EXPECT_FALSE(banner->disposed());

    // Comes while the old banner is still closing, so a new banner has to carry it and must
    // survive the old one's disposal.
    notify("第三条");
    pass(2);
    EXPECT_TRUE(banner->disposed());
    EXPECT_EQ(wordsIn("lbl_notice"), "第三条") << "the banner that was closing takes no other along";
    pass(11);
    EXPECT_FALSE(search::first(NoticeManager::NOTICE_NAME));
}

TEST_F(Pages, OfManyNoticesTheNewestFollowTheOneThatPasses) {
    notify("0");
    NoticeManager::showNotice(city);
    pass(2);
    for (int i = 1; i <= 300; ++i) notify(std::to_string(i));
    // The passing "0" and the newest 20 remain: 281 to 300. Clearing the banner then drops the "0"
    // and leaves 281 in front.
    EXPECT_EQ(waiting(), 21);
    NoticeManager::clearNotice();
    EXPECT_EQ(NoticeNotifyProcessor::sNoticeList().front(), "281");
}

TEST_F(Pages, StoppingTheBannerDropsOnlyTheNoticeThatWasPassing) {
    notify("第一条");
    notify("第二条");
    NoticeManager::showNotice(city);
    pass(0.5);
    post(Scenes::SWITCHING);
    EXPECT_FALSE(search::first(NoticeManager::NOTICE_NAME));
    // Stopped after half a second, the banner has used up nothing. After the two seconds below,
    // closing the window costs the first notice, and the second is next.
    EXPECT_EQ(waiting(), 2);

    const auto window = open<BarePage<1>>(PageStyle{.notices = true});
    pass(2);
    window->close();
    NoticeManager::showNotice(city);
    pass(2);
    EXPECT_EQ(wordsIn("lbl_notice"), "第二条");
}

} // namespace
} // namespace zizod
