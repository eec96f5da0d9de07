/*
 * Checks the windows that tell where gold comes from, the ranks and the strip that shows a
 * player's money. The tests act as a player does, with taps on named controls, and compare the
 * words on the screen with what the practice server holds. To reach rare states they move the
 * clock, refuse or replace single replies, or cut the link. A refusal or reply must be set up
 * before the window that asks for it is opened.
 */
#include "connector/actions/expedition_action.h"
#include "connector/actions/player_action.h"
#include "features/activities/hub/money_info_win.h"
#include "features/activities/money_origin_win.h"
#include "features/activities/open_activities.h"
#include "features/activities/ranks/rank_tip_panel.h"
#include "features/player_fixture.h"
#include "game/price.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

struct GoldSources : PlayerFixture {
    explicit GoldSources(const std::string& account = "veteran") : PlayerFixture(account) {}
};

TEST_F(GoldSources, WhoIsShortOfGoldFindsThemAndMakesSome) {
    // One more than he owns is the smallest price he can't pay. Being refused also raises the
    // question whose 确定 (OK) leads to the window with the sources.
    EXPECT_FALSE(canPay(gold(me().money + 1)));
    tapAndWait("~确定");
    ASSERT_TRUE(openedWindow<MoneyOriginWin>());
    EXPECT_EQ(wordsIn("btn3"), "0");
    // The gain is taken from the difference, so the test holds whatever amount the server gives.
    const int before = me().money;
    tapAndWait("btn3");
    EXPECT_EQ(wordsIn("moneyTxt"), "恭喜您获得 x" + std::to_string(me().money - before) + "金币");
}

TEST_F(GoldSources, AlchemyWorksWhileTheExpeditionIsSilent) {
    // Without its list the expedition reads 未开启 (not open), but that must not hold back the
    // alchemy beside it.
    server.gateway.refuse("/expedition/getList");
    openAlchemy();
    comeToRest();
    EXPECT_EQ(wordsIn("txt1"), "未开启");
    tapAndWait("btn3");
    EXPECT_EQ(timesAsked("/party/getAlchemy"), 1);
}

TEST_F(GoldSources, TellWhenTheNextWorldBossHasCome) {
    console("skip 3100");
    openWindow<MoneyOriginWin>();
    comeToRest();
    EXPECT_EQ(wordsIn("txt2"), "未开启");
    // Together with the 3100 seconds skipped these make 3700, a little over an hour. The window
    // stays open throughout, so it has to notice the boss by itself and show three tries left.
    for (const double seconds : {300, 300}) {
        step(seconds);
        comeToRest();
    }
    EXPECT_EQ(wordsIn("txt2"), "剩余：3次");
}

TEST_F(GoldSources, TheExpeditionsResetsOfANewDayAreThereAlsoAfterANightWithoutALink) {
    const auto resets = [this] {
        openAlchemy();
        comeToRest();
        const std::string words = wordsIn("txt1");
        openedWindow<MoneyOriginWin>()->close();
        return words;
    };
    // Locking the team and refreshing uses up a reset, which leaves one (剩余：1次).
    server.replyTo(ExpeditionAction::lockPetTeam());
    server.replyTo(ExpeditionAction::refresh());
    EXPECT_EQ(resets(), "剩余：1次");
    server.gateway.drop();
    server.gateway.command("skip 86400");
    connect();
    // The night passes while the link is down, and after that the list is refused as well. The two
    // resets of the new day can therefore not come from a new list.
    server.gateway.refuse("/expedition/getList");
    enter();
    EXPECT_EQ(resets(), "剩余：2次");
}

TEST_F(GoldSources, CountsWithWhateverTheServerSends) {
    server.gateway.reply("/party/alchemyDto", filled<AlchemyDto>([](auto& state) {
                             // The largest maximum less the smallest quota is 4,294,967,295, and
                             // the free and paid counts together make twice that, 8,589,934,590.
                             // Neither fits into 32 bits.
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
    // Both tabs fill the same list, so its words tell which one is shown: the highest power ever
    // reached, then the most wins.
    EXPECT_THAT(wordsIn("list"), testing::HasSubstr("历史最高战力："));
    tapOn("btn_athletics");
    step();
    EXPECT_THAT(wordsIn("list"), testing::HasSubstr("历史最高胜利："));
    tapAndWait("2001/nameTxt");
    EXPECT_EQ(wordsIn("nicknameTxt"), "皓月城主");
}

TEST_F(Ranks, ATipSumsUpAPlayersTeam) {
    const auto tip = show<RankTipPanel>(7, me().id);
    comeToRest();
    savePicture("rank_tip");
    const auto player = server.replyTo(PlayerAction::getBattleTarget(0, me().id, 0))->battleMemberDto;
    int64_t attack = 0;
    // The sum is made from the server's own reply, in 64 bits, so the tip is checked against its
    // source and not against a fixed number.
    for (const auto& hero : player->units) attack += hero->attack;
    EXPECT_EQ(wordsIn("rankingTxt"), "7");
    EXPECT_EQ(wordsIn("attackTxt"), std::to_string(attack));
}

using MoneyStrip = GoldSources;

TEST_F(MoneyStrip, FollowsGoldDiamondsAndStamina) {
    show<MoneyInfoWin>();
    // Three different numbers show that no field displays the value of another, and the strip is
    // already open, so it must follow the changes.
    for (const char* line : {"set money 12", "set point 34", "set strength 56"}) console(line);
    step();
    savePicture("money_strip");
    EXPECT_EQ(wordsIn("moneyTxt"), "12");
    EXPECT_EQ(wordsIn("pointTxt"), "34");
    EXPECT_EQ(wordsIn("powerTxt"), "56");
}

} // namespace
} // namespace zizod
