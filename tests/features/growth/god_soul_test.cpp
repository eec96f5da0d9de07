/*
 * Raises the god soul, and buys, wears and loses fashions, checking labels, records and the figure
 * in the city against each other. The tests first shape the account through prepare or change the
 * game's own records, then open the screen and tap. Order matters here: a change to the account
 * has to come before the screen that shows it is opened, and the figure is compared only after a
 * return to the city.
 */
#include "features/player_fixture.h"

#include "features/growth/data/shenmo_data_model.h"
#include "features/growth/open_growth.h"
#include "platform/loop.h"
#include "practice/visit.h"
#include "shell/records/game_info.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/notice.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

using testing::HasSubstr;

constexpr int GODHOOD = 40042, MARSHAL = 11004, KING = 11005;

struct Growth : PlayerFixture {
    void prepareSoul(const std::function<void(GodSoulInfoDto&)>& change) {
        prepare([&](practice::Visit& visit) { change(*visit.account().soul); });
    }
    // Three tracks stand at the limit and the fourth is 10 short of it, so that a single fostering
    // completes the level.
    void openSoulBeforeItsNextLevel() {
        prepareSoul([](auto& soul) {
            soul.exp1 = soul.exp2 = soul.exp3 = soul.expLimit;
            soul.exp4 = soul.expLimit - 10;
        });
        openGodSoul();
        comeToRest();
    }

    /// The skeleton that stands for the player in the city.
    int figureInTheCity() {
        showCity();
        const auto figure = as<SkeletalLoader>(search::first("figure"));
        // Zero stands for a city without a figure.
        return figure ? figure->skeletonId() : 0;
    }

    static int figureOf(int fashion) { return GameInfo::instance().getFashionById(fashion)->spine; }
};

TEST_F(Growth, ANewSoulLevelFillsAllTracksAndThenEmptiesThem) {
    openSoulBeforeItsNextLevel();
    EXPECT_TRUE(search::first("icon0"));
    // An icon marks a full track. The fourth isn't full yet; after the new level even the first
    // has lost its icon, because all begin again.
    EXPECT_FALSE(search::first("icon3"));
    const int godhood = ShenmoDataModel::getShengeDto()->count;
    const std::string held = wordsIn("resourceBar/7");

    tapAndWait("cultivateBtn");
    pass(0.5);
    EXPECT_EQ(FloatText::shownText(), "神魂升级");
    EXPECT_EQ(wordsIn("att"), "146");
    EXPECT_EQ(ShenmoDataModel::GodSoulInfo()->soulLv, 15);
    EXPECT_FALSE(search::first("icon0"));
    // What one fostering costs is the count read before the tap, so the bar must show exactly that
    // much less.
    EXPECT_EQ(wordsIn("resourceBar/7"), std::to_string(std::stoi(held) - godhood));
}

TEST_F(Growth, ANewSoulLevelIsShownAlsoAfterTheTimeOut) {
    openSoulBeforeItsNextLevel();
    // The answer is held back for 33 seconds, and the test lets 35 go by: it comes after the game
    // has stopped waiting, and must still be shown.
    server.gateway.delay(Ms(33000), "/godsoul/fosterGodSoul");
    tapOn("cultivateBtn");
    pass(35);
    EXPECT_EQ(wordsIn("att"), "146");
}

TEST_F(Growth, WhatIsMissingForAFosteringIsToldWithoutARequest) {
    openGodSoul();
    comeToRest();
    tapAndWait("allCultivateBtn");
    const auto noticeOf = [&](const char* button) {
        tapAndWait(button);
        return FloatText::shownText();
    };
    // This is a reference to the game's own record, not a copy. Each change below brings about the
    // next reason for a refusal, without the gateway knowing of it.
    auto& soul = *ShenmoDataModel::GodSoulInfo();
    GameInfo::instance().configDto->VIP_LV_BATCH_FOSTER_GODSOUL_100 = 15;
    EXPECT_EQ(noticeOf("btn100"), "VIP等级15开启");
    soul.displayOldLv = true;
    EXPECT_EQ(noticeOf("btn1"), "需要召唤师37级");
    // The count is the price of one fostering; at 4000 it is more than the player has, for fifty
    // as well as for one.
    ShenmoDataModel::getShengeDto()->count = 4000;
    EXPECT_EQ(noticeOf("btn50"), "神格数量不足");
    tapAndWait("tenacityBtn");
    EXPECT_EQ(noticeOf("cultivateBtn"), "神格数量不足");
    EXPECT_EQ(timesAsked("/godsoul/fosterGodSoul"), 0);
}

TEST_F(Growth, AFashionIsBoughtAndWornAndTheCityShowsIt) {
    const auto before = ShenmoDataModel::getAllFashionParam().attack;
    // Makes sure that the comparison at the end can't succeed just because the figure was the
    // marshal's from the start.
    EXPECT_NE(figureInTheCity(), figureOf(MARSHAL));
    openWardrobe();
    comeToRest();
    tapAndWait("fashion11004");
    EXPECT_EQ(wordsIn("changeFashionBtn"), "1288");
    // One button does it all: it shows the price, after the purchase it offers to wear the
    // fashion, and then says that it is worn.
    tapAndWait("changeFashionBtn");
    EXPECT_EQ(wordsIn("changeFashionBtn"), "穿戴");
    EXPECT_EQ(ShenmoDataModel::getAllFashionParam().attack, before + 45);
    tapAndWait("changeFashionBtn");
    EXPECT_EQ(FloatText::shownText(), "成功改变时装赤羽元帅");
    EXPECT_EQ(wordsIn("changeFashionBtn"), "已穿戴");
    EXPECT_EQ(figureInTheCity(), figureOf(MARSHAL));
    EXPECT_TRUE(ShenmoDataModel::isMyFashion(MARSHAL));

    const auto marshal = GameInfo::instance().getFashionById(MARSHAL);
    openFashionInfo(marshal);
    comeToRest();
    EXPECT_EQ(wordsIn("descTxt"), marshal->desc);
}

TEST_F(Growth, ALentFashionCountsDownAndIsTakenOff) {
    prepare([](practice::Visit& visit) {
        for (const auto& own : visit.account().soul->fashionInfos->itemsOf<FashionInfoDto>())
            if (own->id == KING) own->time -= 259200 - 20;
    });
    openWardrobe();
    comeToRest();
    tapAndWait("fashion11005");
    tapAndWait("changeFashionBtn");
    EXPECT_EQ(ShenmoDataModel::Fashion()->id, KING);
    // The text breaks off after the first digit of the seconds, so 10 to 19 seconds left all
    // match, however long the taps took.
    EXPECT_THAT(wordsIn("timeTxt"), HasSubstr("剩余：00天00:00:1"));
    pass(21);
    comeToRest();
    EXPECT_FALSE(ShenmoDataModel::findFashionById(KING));
    EXPECT_EQ(wordsIn("timeTxt"), "每周日凌晨0点结算后可激活");
    EXPECT_EQ(wordsIn("changeFashionBtn"), "不可购买");
    EXPECT_EQ(figureInTheCity(), figureOf(11002));
}

TEST_F(Growth, TheWardrobeReplacesAWornFashionBeforeTheServerDoes) {
    makeBelieve();
    openWardrobe();
    comeToRest();
    tapAndWait("fashion11005");
    tapAndWait("changeFashionBtn");
    const auto lent = make<PackRoleDto>();
    lent->role = GameInfo::instance().getFashionById(KING);
    // The loan ends 5 seconds after its receipt, and 6 are let go by. Without new word from the
    // server the game must go back to fashion 11002 by itself.
    lent->time = 5;
    lent->received = Loop::get().now();
    ShenmoDataModel::updateFashionTime(*lent);
    pass(6);
    EXPECT_TRUE(ShenmoDataModel::isMyFashion(11002));
    EXPECT_EQ(wordsIn("changeFashionBtn"), "不可购买");
}

} // namespace
} // namespace zizod
