/*
 * Checks the limited stores: who may buy, what a purchase or refresh costs, and how the wares
 * change when their time is up. The tests press buttons and read texts, while `shorten` or the
 * clock brings a store to its end. Because the client keeps its own countdowns, many tests count
 * the requests for `ALL_STORES` to see when it asks the server again, and how soon after a
 * refusal.
 */
#include "features/player_fixture.h"

#include "features/shop/data/limit_store_data.h"
#include "features/shop/open_shop.h"
#include "features/shop/stores/limit_buy_win.h"
#include "features/shop/stores/limit_notify_panel.h"
#include "practice/realm.h"
#include "shell/on.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using Store = OccultStoreDto;
using testing::ElementsAre;
using testing::StartsWith;

constexpr auto ALL_STORES = "/store/occultStoreDto";

struct Stores : PlayerFixture {
    void openOn(int group) {
        // Waits for the list, so that `getByType` has a store to give when a test goes on to
        // `shorten` it.
        openLimitedStores(group);
        comeToRest();
    }
    void press(const char* path) {
        tapOn(path);
        comeToRest();
    }
    /// Makes the held store's time run out so many seconds after it came.
    static void shorten(int group, int32_t Store::*time, int seconds) {
        (*LimitStoreData::getByType(group)).*time = seconds;
        // The field was changed behind the client's back, so the event has to tell the listeners
        // to look at the store again.
        post(LimitStoreData::LIMIT_DATA_CHANGE);
    }
};

// The player is taken out of his guild before the window opens. Walking right from the first store
// must then meet five titles, with the guild's missing.
TEST_F(Stores, TheArrowsPassAllStoresButTheGuildsWithoutAGuild) {
    makeBelieve();
    me().sociatyId = "";
    openOn(Store::StoreGroup_Occult);
    EXPECT_FALSE(search::first("btn_left"));
    EXPECT_EQ(wordsIn("ware1/lbl_unActive"), "VIP8即可购买");
    ASSERT_TRUE(LimitStoreData::zheKouStore()) << "other players buy there, too";
    EXPECT_EQ(LimitStoreData::zheKouStore(), LimitStoreData::getByType(Store::StoreGroup_Discount));
    std::vector<std::string> titles{wordsIn("limitName")};
    // The limit of nine titles stops the walk if the right arrow never disappears.
    while (search::first("btn_right") && titles.size() < 9) {
        tapOn("btn_right");
        titles.push_back(wordsIn("limitName"));
    }
    EXPECT_THAT(titles, ElementsAre("神秘商店", "折扣商店", "远征商店", "竞技场商店", "锦标赛商店"));
}

// The ware costs 170 points. With 169 the purchase is refused and the dialog stays, so the same
// button works once the missing point is there, and nothing is left over.
TEST_F(Stores, AWareIsBoughtOnceAndOnlyWithItsCurrency) {
    console("set arenaPoint 169");
    openOn(Store::StoreGroup_Rival);
    press("ware1/btn_buy");
    press("buyBtn");
    EXPECT_EQ(FloatText::shownText(), "竞技点不足，无法购买");
    console("set arenaPoint 170");
    press("buyBtn");
    EXPECT_EQ(FloatText::shownText(), "购买成功");
    EXPECT_EQ(me().arenaPoint, 0);
    EXPECT_FALSE(openedWindow<LimitBuyWin>());
    EXPECT_TRUE(search::first("ware1/mc_sold"));
    EXPECT_FALSE(search::first("ware2/mc_sold"));
}

// Each purchase lowers the stock by one, and the ware is also marked as bought by this player.
TEST_F(Stores, TheDiscountStoreCountsItsStock) {
    openOn(Store::StoreGroup_Discount);
    EXPECT_FALSE(search::first("countdownRefreshBtn"));
    press("ware1/btn_buy");
    press("buyBtn");
    EXPECT_EQ(wordsIn("ware1/lbl_left"), "仅剩2件");
    EXPECT_TRUE(search::first("ware1/mc_goted"));
}

TEST_F(Stores, ARefreshTakesTokensAndAsksBeforeDiamonds) {
    openOn(Store::StoreGroup_Expedition);
    const int before = me().point;
    // Two refreshes use up the tokens. The third has to ask first, and the diamonds stay untouched
    // until the question is confirmed.
    press("countdownRefreshBtn");
    press("countdownRefreshBtn");
    EXPECT_EQ(wordsIn("lbl_count"), "0");
    press("countdownRefreshBtn");
    EXPECT_TRUE(search::first("~刷新令不足，是否花费50钻石刷新？"));
    EXPECT_EQ(me().point, before);
    press("button0");
    EXPECT_EQ(me().point, before - 50);
}

TEST_F(Stores, NewWaresCloseTheDialogAndAreNotAskedForWithoutAPause) {
    openOn(Store::StoreGroup_Rival);
    EXPECT_THAT(wordsIn("countdownText"), testing::MatchesRegex("刷新倒计时：(06:00|05:59):.."));
    press("ware1/btn_buy");
    // Time 0 means that the wares have already run out, so the client asks for new ones. Together
    // with the request at the opening that makes two.
    shorten(Store::StoreGroup_Rival, &Store::oddRefreshTime, 0);
    pass(1.1);
    comeToRest();
    EXPECT_EQ(timesAsked(ALL_STORES), 2);
    EXPECT_FALSE(openedWindow<LimitBuyWin>());

    // The same happens again right after an answer. Within two seconds no further request may go
    // out, but after five more there must be one, or the store would stay outdated.
    shorten(Store::StoreGroup_Rival, &Store::oddRefreshTime, 0);
    pass(2);
    server.settle();
    EXPECT_EQ(timesAsked(ALL_STORES), 2);
    pass(5);
    server.settle();
    EXPECT_EQ(timesAsked(ALL_STORES), 3);
}

TEST_F(Stores, NothingIsSoldInTheLastTwoSecondsBeforeTheWaresChange) {
    openOn(Store::StoreGroup_Rival);
    press("ware1/btn_buy");
    // The time counts from the arrival of the store, so what has already passed is added. Of 21600
    // seconds with 21598 left, 2 have passed, and 2 + 4 leaves four seconds from now.
    const int passed = LimitStoreData::getByType(Store::StoreGroup_Rival)->oddRefreshTime -
                       LimitStoreData::timeLeft(*LimitStoreData::getByType(Store::StoreGroup_Rival)).left();
    shorten(Store::StoreGroup_Rival, &Store::oddRefreshTime, passed + 4);
    // About 3.1 seconds are left here and the dialog is still open. After 1.2 more it is about
    // 1.9, below the limit of two, so the dialog closes and can't be opened again.
    pass(0.9);
    EXPECT_TRUE(openedWindow<LimitBuyWin>());
    pass(1.2);
    EXPECT_FALSE(openedWindow<LimitBuyWin>());
    press("ware1/btn_buy");
    EXPECT_FALSE(openedWindow<LimitBuyWin>());
}

// Unlike in an open store, the dialog of a closed one isn't shut by the end of the time, since
// nothing can be bought there anyway.
TEST_F(Stores, AClosedStoreShowsItsWaresAlsoWhenTheirTimeIsUp) {
    openOn(Store::StoreGroup_Occult);
    shorten(Store::StoreGroup_Occult, &Store::oddRefreshTime, 0);
    press("ware1/iconPos");
    pass(1);
    EXPECT_TRUE(openedWindow<LimitBuyWin>());
}

TEST_F(Stores, ARefusedRenewalIsMadeUpForInSilence) {
    openOn(Store::StoreGroup_Rival);
    // Set before the time runs out, so that the refusal meets the renewal and not the request made
    // at the opening.
    console(std::string("refuse ") + ALL_STORES);
    shorten(Store::StoreGroup_Rival, &Store::oddRefreshTime, 0);
    pass(1);
    EXPECT_EQ(wordsIn("countdownText"), "刷新倒计时：00:00:00");
    EXPECT_EQ(FloatText::shownText(), "");
    // Enough for the client to ask again. The dialog opening below shows that the store is selling
    // once more.
    pass(5);
    comeToRest();
    press("ware1/btn_buy");
    EXPECT_TRUE(openedWindow<LimitBuyWin>());
}

TEST_F(Stores, AWareStaysOpenWhileAnotherStoreChanges) {
    openOn(Store::StoreGroup_Rival);
    press("ware1/btn_buy");
    // The time of another store runs out, and the whole list is fetched again. The dialog has to
    // survive that and still sell the ware of the new list.
    shorten(Store::StoreGroup_Medal, &Store::oddRefreshTime, 0);
    pass(1);
    comeToRest();
    EXPECT_EQ(timesAsked(ALL_STORES), 2);
    press("buyBtn");
    EXPECT_EQ(FloatText::shownText(), "购买成功");
    EXPECT_TRUE(search::first("ware1/mc_sold"));
}

TEST_F(Stores, TheMerchantsStoreIsOpenForAnHourWhetherOrNotAnybodyLooks) {
    LimitStoreData::reset();
    server.settle();
    const auto isOpen = [] { return LimitStoreData::getByType(Store::StoreGroup_Occult)->open; };
    // A battle reported to the practice realm is what brings the merchant. The client learns of it
    // after the console has skipped ahead.
    server.gateway.realm().signedInAs("veteran")->happened(practice::Event::battle);
    console("skip 1");
    comeToRest();
    EXPECT_TRUE(isOpen());
    // The hour passes without any store window on the stage, so the closing can't depend on one.
    step(3600);
    server.settle();
    EXPECT_FALSE(isOpen());
    EXPECT_FALSE(LimitStoreData::takeNewStore()) << "nobody waits for who comes now";
}

TEST_F(Stores, TheMerchantIsThereForWhoRunsToHimAtOnce) {
    LimitStoreData::reset();
    server.settle();
    // Makes the client fetch the list now, ahead of the battle, so what it holds doesn't know the
    // merchant yet. Opening the store has to bring the newer list by itself.
    LimitStoreData::outdate();
    pass(1); // The stores have just been asked for by themselves, and won't be for some seconds.
    server.gateway.realm().signedInAs("veteran")->happened(practice::Event::battle);
    console("skip 1");
    openOn(Store::StoreGroup_Occult);
    EXPECT_FALSE(search::first("becomeVipBtn"));
}

TEST_F(Stores, TheMerchantsStoreClosesBeforeHisEyes) {
    LimitStoreData::reset();
    server.settle();
    server.gateway.realm().signedInAs("veteran")->happened(practice::Event::battle);
    console("skip 1");
    openOn(Store::StoreGroup_Occult);
    EXPECT_THAT(wordsIn("countdownText"), StartsWith("关闭倒计时：00:5"));
    // The server's answer is refused, so the store must close by the client's own clock.
    console(std::string("refuse ") + ALL_STORES);
    step(3600);
    step();
    EXPECT_TRUE(search::first("becomeVipBtn"));
}

// The top-up happens in the window behind the VIP button. Closing that has to lead back to the
// same store, now with a button to buy.
TEST_F(Stores, TheVipLevelThatUnlocksAStoreDoesSoAwayFromTheCityToo) {
    openOn(Store::StoreGroup_Occult);
    tapOn("becomeVipBtn");
    comeToRest();
    console("topup 206");
    tapOn("btnClose");
    comeToRest();
    EXPECT_EQ(wordsIn("limitName"), "神秘商店");
    EXPECT_TRUE(search::first("ware1/btn_buy"));
}

// The refusal is set before the first request. One repetition, two requests in total, has to be
// enough to fill the store.
TEST_F(Stores, ARefusedListIsAskedForOnceMore) {
    console(std::string("refuse ") + ALL_STORES);
    openOn(Store::StoreGroup_Medal);
    EXPECT_EQ(timesAsked(ALL_STORES), 2);
    EXPECT_TRUE(search::first("ware1"));
}

TEST_F(Stores, TheMerchantTypesHisFirstPageAndLeaves) {
    bool done = false;
    // The colour tags must not be typed out, and the text behind the semicolon belongs to a second
    // page that isn't shown.
    announceMerchant("一二<font color='#ff0000'>三</font>四五;六", "神秘商人", OCCULT_ICON,
                     {scope, [&] { done = true; }});
    // Three characters have appeared after 0.24 seconds. The full page still stands at 2.44
    // seconds and is gone by 2.54, when the callback has run.
    pass(0.24);
    EXPECT_EQ(wordsIn("merchant/lbl_des"), "一二三");
    pass(2.2);
    EXPECT_EQ(wordsIn("merchant/lbl_des"), "一二三四五");
    EXPECT_FALSE(done);
    pass(0.1);
    EXPECT_TRUE(done);
    EXPECT_FALSE(openedWindow<LimitNotifyPanel>());
}

} // namespace
} // namespace zizod
