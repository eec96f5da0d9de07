/*
 * Checks what a price does to a player who can or can't meet it: let through in silence, told by a
 * floating text, asked in a dialog, or led to another window. The fixture fills one player and
 * swaps the hooks that open other windows for ones that append a word to ledTo, so a test reads
 * there what was opened and in what order.
 */
#include "game/belongings.h"
#include "game/feature_hooks.h"
#include "game/gates.h"
#include "game/price.h"
#include "game/validate_util.h"
#include "ui/notice.h"
#include "ui/screen_fixture.h"

namespace zizod {

namespace {

struct Paying : ScreenFixture {
    Paying() {
        PlayerInfo::playerDto(filled<ZizodPlayerDto>([](auto& player) {
            player.money = 500, player.point = 20, player.strength = 5, player.grade = 10;
            player.vipDto = filled<VipDto>([](auto& vip) { vip.id = 3; });
        }));
        FeatureHooks::get().openAlchemy = [this] { ledTo += "alchemy "; };
        FeatureHooks::get().openShop = [this] { ledTo += "shop "; };
        FeatureHooks::get().openStrengthWindow = [this] { ledTo += "stamina "; };
    }

    // The hooks are shared and their lambdas hold this fixture, so they must be put back before it
    // goes.
    ~Paying() override { FeatureHooks::get() = before; }

    // Initialized before the constructor's body runs, so it still copies the former hooks.
    FeatureHooks before = FeatureHooks::get();
    std::string ledTo;
};

TEST_F(Paying, AsMuchAsIsAskedIsEnough) {
    WithBelongings::carry({stackOf(12, 4)});
    for (const Price price : {gold(500), diamonds(20), Price{7, 5}, Price{12, 4}, Price{3, 0}}) {
        EXPECT_TRUE(canPay(price)) << price.currency;
        EXPECT_FALSE(affordable({price.currency, price.amount + 1})) << price.currency;
    }
    EXPECT_TRUE(levelReached(10));
    // The vip id is 3, yet level 2 is reached and 3 is not: an id counts as the level below it.
    EXPECT_TRUE(vipReached(2, "no"));
    EXPECT_EQ(search::words(), "");

    EXPECT_FALSE(levelReached(11));
    EXPECT_EQ(FloatText::shownText(), "11级开启");
    EXPECT_FALSE(vipReached(3, "Vip{0}"));
    EXPECT_EQ(FloatText::shownText(), "Vip3");
}

TEST_F(Paying, WhoIsShortIsAskedOrToldAndLedToMore) {
    EXPECT_FALSE(canPay(gold(501)));
    settle();
    EXPECT_TRUE(search::first("~金币不足，是否进行炼金？"));
    // The question alone leads nowhere; the window opens once it is confirmed.
    EXPECT_EQ(ledTo, "");
    tapOn("~确定");
    EXPECT_EQ(ledTo, "alchemy ");

    EXPECT_FALSE(canPay(diamonds(21), {.text = "少了"}));
    EXPECT_EQ(FloatText::shownText(), "少了");
    EXPECT_FALSE(canPay(diamonds(21), {.open = true}));
    EXPECT_EQ(ledTo, "alchemy shop ");
    EXPECT_FALSE(search::first("~是否"));
}

TEST_F(Paying, StaminaOpensItsWindowInSilenceAndAFullBackpackOnlySaysSo) {
    WithBelongings::carry({stackOf(1, 1)}, 1);
    EXPECT_TRUE(ValidateUtil::validateStrength(5) && ValidateUtil::validatePack());
    EXPECT_FALSE(ValidateUtil::validateStrength(6));
    EXPECT_EQ(search::words(), "");

    BackPackDataModel::capacity(0);
    EXPECT_FALSE(ValidateUtil::validatePack());
    EXPECT_EQ(FloatText::shownText(), "背包不足，不能获得物品！");
    // Still the one word from the stamina check, so the full backpack opened nothing.
    EXPECT_EQ(ledTo, "stamina ");
}

TEST_F(Paying, TheConfirmationShowsThePriceOnItsButton) {
    bool bought = false;
    confirmPrice("购买吗？", diamonds(15), [&] { bought = true; });
    settle();
    savePicture("confirm_price");
    tapOn("~15");
    EXPECT_TRUE(bought);
}

} // namespace

} // namespace zizod
