#include "features/activities/money_origin_win.h"
#include "features/activities/open_activities.h"
#include "features/player_fixture.h"
#include "game/price.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

struct GoldSources : PlayerFixture {
    explicit GoldSources(const std::string& account = "veteran") : PlayerFixture(account) {}
};

TEST_F(GoldSources, WhoIsShortOfGoldFindsThemAndMakesSome) {
    EXPECT_FALSE(canPay(gold(me().money + 1)));
    tapAndWait("~确定");
    ASSERT_TRUE(openedWindow<MoneyOriginWin>());
    EXPECT_EQ(wordsIn("btn3"), "0");
    const int before = me().money;
    tapAndWait("btn3");
    EXPECT_EQ(wordsIn("moneyTxt"), "恭喜您获得 x" + std::to_string(me().money - before) + "金币");
}

TEST_F(GoldSources, AlchemyWorksWhileTheExpeditionIsSilent) {
    server.gateway.refuse("/expedition/getList");
    openAlchemy();
    comeToRest();
    EXPECT_EQ(wordsIn("txt1"), "未开启");
    tapAndWait("btn3");
    EXPECT_EQ(timesAsked("/party/getAlchemy"), 1);
}

TEST_F(GoldSources, CountsWithWhateverTheServerSends) {
    server.gateway.reply("/party/alchemyDto", filled<AlchemyDto>([](auto& state) {
                             state.freeMax = state.alchemyMax = INT32_MAX;
                             state.freeQuota = state.alchemyQuota = INT32_MIN;
                         }));
    openAlchemy();
    comeToRest();
    EXPECT_EQ(wordsIn("txt3"), "剩余： 8589934590次");
}

struct Ranks : GoldSources {};

TEST_F(Ranks, EachTabHasItsListAndARowTellsOfItsPlayer) {
    openRanks();
    comeToRest();
    EXPECT_THAT(wordsIn("list"), testing::HasSubstr("历史最高战力："));
    tapOn("btn_athletics");
    step();
    EXPECT_THAT(wordsIn("list"), testing::HasSubstr("历史最高胜利："));
    tapAndWait("2001/nameTxt");
    EXPECT_EQ(wordsIn("nicknameTxt"), "皓月城主");
}

} // namespace
} // namespace zizod
