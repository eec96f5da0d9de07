/*
 * Plays the rival ladder through its window. A test may first script a RivalDto as the answer to
 * /rival/rival, then opens the ladder, swipes or taps, and compares the words on the screen with
 * those expected. Where it matters how often the server is troubled, the requests for a path are
 * counted as well.
 */
#include "base/text.h"
#include "features/arena/open_arena.h"
#include "features/player_fixture.h"
#include "game/data/red_dots.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

struct RivalLadder : PlayerFixture {
    // The answer is scripted before the window opens, so that the ladder is built from it.
    void openLadder(const std::string& scripted = "") {
        if (!scripted.empty()) console("reply /rival/rival RivalDto " + scripted);
        openRivalLadder();
        comeToRest();
    }
    // The finger goes down at x = 360 and is moved and lifted at the same end point, so 150 ends
    // at x = 510.
    void swipe(double by) {
        sendTouch(Phase::began, {360, 600});
        for (const Phase phase : {Phase::moved, Phase::ended}) sendTouch(phase, {360 + by, 600});
        pass(0.5);
    }
    // The flag marks the card that is read, so one must be on the screen: the result of the search
    // is used unchecked.
    static std::string rankInTheMiddle() {
        return std::string(trimmed(search::words(search::first("flag")->parent()->find("rankTxt"))));
    }
};

TEST_F(RivalLadder, CardsStandByRankAndSlideNoFurtherThanTheirEnds) {
    openLadder();
    EXPECT_EQ(rankInTheMiddle(), "66");
    // Each swipe starts where the one before ended: the second 150 finds the row at its end and
    // stays at 60, and -40 does the same at 70. The first pair is spelled out because no type can
    // be deduced from bare braces.
    for (const auto& [by, rank] : {std::pair(150, "60"), {150, "60"}, {-150, "66"}, {-150, "70"}, {-40, "70"}}) {
        swipe(by);
        EXPECT_EQ(rankInTheMiddle(), rank);
    }
    EXPECT_EQ(timesAsked("/player/getBattleTarget"), 1) << "only the last is short enough for a tap";
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(rankInTheMiddle(), "70");
}

TEST_F(RivalLadder, ASingleRivalCanBeFoughtWhichUsesUpTheAttempt) {
    // The null entry checks that a gap in the list does no harm to the one rival beside it.
    openLadder(R"({"quota": 1, "quotaMax": 5, "competitor": [null, {"rank": 78, "playerDto": {"id": "2078"}}]})");
    tapAndWait("fightBtn");
    tapAndWait("btn_fight");
    EXPECT_EQ(Scenes::sceneName(), Scenes::BATTLE);
    EXPECT_FALSE(RedDots::lit(LabelDto::LabelEnum_Rival));
}

TEST_F(RivalLadder, WithoutAttemptsTheFightButtonSellsThemUpToTheLimit) {
    openLadder(R"({"quota": 0, "quotaMax": 5, "buyQuotaTimes": 10})");
    tapAndWait("fightBtn");
    EXPECT_EQ(FloatText::shownText(), "今日购买次数已达上限");

    // With 10 purchases the limit was reached; with 8 one more is sold, which brings the count to
    // 9 and the attempts to 5 of 5.
    openLadder(R"({"quota": 0, "quotaMax": 5, "buyQuotaTimes": 8})");
    console(R"(reply /rival/buyQuota BuyRivalQuotaDto {"quota": 5, "buyQuotaTimes": 9})");
    tapAndWait("fightBtn");
    tapAndWait("~100");
    EXPECT_EQ(wordsIn("challengeTxt"), "5/5");
    EXPECT_FALSE(search::first("challengeTxt")->parent()->find("addBtn")->visible());
}

TEST_F(RivalLadder, EachBoughtAttemptIsDearerThanTheOneBefore) {
    const std::string prices[] = {"10", "20", "40"};
    for (int bought = 0; bought < std::ssize(prices); ++bought) {
        openLadder(R"({"quota": 0, "quotaMax": 5, "buyQuotaTimes": )" + std::to_string(bought) + "}");
        tapAndWait("fightBtn");
        // Whole lines are compared, so a price of "10" is not found inside a longer number.
        EXPECT_THAT(split(search::words(), '\n'), testing::Contains(prices[bought]));
        TipWin::clear();
    }
}

TEST_F(RivalLadder, TheRankRewardsAreFetchedOnceAndNameTheBetterRankFirst) {
    openLadder();
    for (int twice = 0; twice < 2; ++twice) {
        tapAndWait("helpBtn");
        EXPECT_THAT(search::words(), testing::HasSubstr("第4-10名"));
        tapAndWait("closeBtn");
    }
    EXPECT_EQ(timesAsked("/rival/rankRewards"), 1);
}

} // namespace
} // namespace zizod
