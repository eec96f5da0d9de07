/*
 * Plays the diamond shop and the VIP page through their controls, with taps, drags and console
 * commands, and reads the result from labels and toasts. The tests that sell install a SellingKit
 * first, because the shop has to find it when it opens, and kit->asked then tells which products
 * were really requested. Where no kit is installed, the shop must say so instead.
 */
#include "features/player_fixture.h"

#include "features/shop/data/store_data.h"
#include "features/shop/open_shop.h"
#include "features/shop/selling_kit.h"
#include "features/shop/top_up/store_win.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::ElementsAre;

using TopUpShop = PlayerFixture;

TEST_F(TopUpShop, SellsTheKitsProductsAlsoWhenTheWaresAreRefused) {
    const auto kit = SellingKit::install();
    console("refuse /store/listStoreItem");
    // Ordered after the console refusal, so that the shop opens with its list of wares already
    // refused and has only the kit's products to show.
    openShop();
    comeToRest();
    EXPECT_EQ(wordsIn("xp.diamond.300/lbl_price"), "30元");
    EXPECT_FALSE(search::first("zeltVIPPanel"));
    drag({300, 900}, {300, 700});
    pass(2);
    tapOn("xp.diamond.980");
    EXPECT_THAT(kit->asked, ElementsAre("xp.diamond.980"));

    // Each product of the kit must have become one payment item, filed under its platform's prefix
    // and its id: the pc_versions key finds the item, while the ios_versions key finds nothing.
    EXPECT_EQ(StoreData::getPayLen(), std::ssize(kit->products));
    EXPECT_EQ(StoreData::getPaymentItemByKey("pc_versions-xp.diamond.980")->item->needYuan, "98");
    EXPECT_FALSE(StoreData::getPaymentItemByKey("ios_versions-xp.diamond.980"));

    // The plus button leads to the shop that is already open, so the same window must still be
    // there, not a second one.
    const auto shop = openedWindow<StoreWin>();
    tapOn("resourceBar/0/addBtn");
    EXPECT_EQ(openedWindow<StoreWin>(), shop);
}

TEST_F(TopUpShop, OffersTheMembershipOnItsPlatform) {
    const auto kit = SellingKit::install("dovrel");
    openShop();
    comeToRest();
    savePicture("membership_offer");
    EXPECT_EQ(wordsIn("xp.diamond.300/lbl_price"), "30Dovrel点");
    tapOn("openBtn");
    EXPECT_THAT(kit->asked, ElementsAre("membership"));
}

TEST_F(TopUpShop, SaysWhereNothingIsSoldAndStillShowsTheVipLevels) {
    openShop();
    comeToRest();
    EXPECT_EQ(wordsIn("nothingOnSale"), "当前渠道暂不出售钻石");
    tapOn("btn_recharge");
    EXPECT_TRUE(search::first("vipPanel"));
    EXPECT_FALSE(search::first("nothingOnSale"));
}

TEST_F(TopUpShop, TheStripFollowsPaymentsToTheTop) {
    openVip();
    comeToRest();
    console("topup 201");
    // 6480 - 5290 = 1190, so lbl_cost must show just what the progress still lacks.
    EXPECT_EQ(wordsIn("lbl_progress"), "5290/6480");
    EXPECT_EQ(wordsIn("lbl_cost"), "1190");
    EXPECT_TRUE(search::first("vipPanel"));
    for (int i = 0; i < 23; ++i) console("topup 206");
    comeToRest();
    savePicture("highest_vip");
    // At the top both numbers are equal and nothing is left to pay, so the cost and the panel must
    // be gone.
    EXPECT_EQ(wordsIn("lbl_progress"), "149980/149980");
    EXPECT_FALSE(search::first("lbl_cost"));
    EXPECT_FALSE(search::first("vipPanel"));
}

TEST_F(TopUpShop, APackIsBoughtOnceAtTheVipPriceFromItsLevelOn) {
    openVip();
    comeToRest();
    tapOn("btn_right");
    tapOn("btn_buy");
    EXPECT_EQ(FloatText::shownText(), "VIP7才能购买！");
    tapOn("btn_left");
    // The pack costs 227 points: with 226 he is refused, and with 227 exactly nothing is left.
    // That the button is gone afterwards shows that he can't buy it twice.
    console("set point 226");
    tapOn("btn_buy");
    EXPECT_EQ(FloatText::shownText(), "钻石不足，无法购买");
    console("set point 227");
    tapOn("btn_buy");
    settle();
    tapOn("button0");
    comeToRest();
    EXPECT_EQ(me().point, 0);
    EXPECT_FALSE(search::first("btn_buy"));
}

} // namespace
} // namespace zizod
