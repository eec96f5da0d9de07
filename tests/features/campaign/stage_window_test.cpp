/*
 * Drives the window of a single stage and checks its labels, the account's stamina and diamonds,
 * and how many requests went out. The tests circle around three limits: stamina, the attempts of
 * the day, and the purchases that refill either. Starting states come from console commands or
 * from requests sent straight to the server; after such requests enter signs in again, so that the
 * client learns of them before the window opens. A sweep costs 6 stamina on the main stage used
 * here and 12 on the elite one.
 */
#include "features/campaign/map_fixture.h"

#include "connector/actions/pve_battle_action.h"
#include "features/campaign/map/common_sweep_win.h"
#include "features/campaign/map/instance_info_win.h"
#include "features/common/strength_add_win.h"
#include "ui/popups.h"

namespace zizod {
namespace {

using StageWindow = MapFixture;

constexpr auto SWEEP = "/pvebattle/clearInstance";

TEST_F(StageWindow, TheSeriesFollowsTheStamina) {
    showStage(9001);
    // At 6 stamina a sweep, 60 pays for 10, 59 for 9 and 5 for none. The window stays open, so its
    // label has to follow each change.
    for (const auto& [stamina, label] : {std::pair{"60", "扫荡10次"}, {"59", "扫荡9次"}, {"5", "扫荡0次"}}) {
        console(std::string("set strength ") + stamina);
        EXPECT_EQ(wordsIn("sweepBtn2"), label);
    }
}

TEST_F(StageWindow, TenSweepsRollInRowByRow) {
    console("set strength 60");
    showStage(9001);
    press("sweepBtn2");
    // Ten sweeps at 6 use up the 60 exactly.
    EXPECT_EQ(me().strength, 0);
    pass(4);
    EXPECT_TRUE(search::spotOn(search::first("~第10战")));
    EXPECT_TRUE(search::first("~扫荡完成"));
    savePicture("SweepOfTen");
}

TEST_F(StageWindow, ASweepsGainsOutliveItsWindows) {
    showStage(9001);
    tapOn("sweepBtn1");
    // The tap doesn't wait for the reply, so the windows are gone before the gains arrive. They
    // must still reach the client's account, which is then compared with the server's.
    Popups::instance().clear();
    comeToRest();
    EXPECT_EQ(timesAsked(SWEEP), 1);
    expectAgreement();
}

TEST_F(StageWindow, WhatWaitsForStaminaGoesOnAfterThePurchase) {
    console("set strength 0");
    showStage(9001);
    press("sweepBtn1");
    ASSERT_TRUE(openedWindow<StrengthAddWin>());
    press("btn2");
    EXPECT_FALSE(openedWindow<StrengthAddWin>());
    // The purchase brings 80, and the sweep that was waiting for it then runs without another tap
    // and takes 6.
    EXPECT_EQ(me().strength, 80 - 6);
    openedWindow<CommonSweepWin>()->close();

    console("set strength 0");
    press("fightBtn");
    press("btn2");
    // The fight goes on in the same way: the stage's window gives way to the screen with the
    // button that starts the battle.
    EXPECT_FALSE(openedWindow<InstanceInfoWin>());
    EXPECT_TRUE(search::first("btn_fight"));
}

TEST_F(StageWindow, NothingGoesOnOnceThePurchaseHasTimedOut) {
    console("set strength 0");
    showStage(9001);
    press("sweepBtn1");
    // The reply takes 33 seconds, which is longer than the client waits. The stamina still
    // arrives, but the sweep must not start so long after the tap.
    server.gateway.delay(Ms(33000), "/store/buyStrength");
    tapOn("btn2");
    pass(35);
    comeToRest();
    EXPECT_GE(me().strength, 80);
    EXPECT_EQ(timesAsked(SWEEP), 0);
}

TEST_F(StageWindow, EquipmentStagesShareTheAttemptsOfTheDay) {
    constexpr int GEAR = 30101, OTHER_GEAR = 30102;
    // Plenty of stamina, so that the attempts of the day are what limits the sweeps: one of the
    // five leaves 4, and a series of 4 leaves none.
    console("set strength 900");
    showStage(GEAR);
    EXPECT_EQ(wordsIn("sweepBtn2"), "扫荡5次");
    press("sweepBtn1");
    openedWindow<CommonSweepWin>()->close();
    EXPECT_EQ(wordsIn("sweepBtn2"), "扫荡4次");
    press("sweepBtn2");
    openedWindow<CommonSweepWin>()->close();
    EXPECT_EQ(wordsIn("sweepBtn2"), "无法扫荡");
    openedWindow<InstanceInfoWin>()->close();
    // The other stage was not touched, yet its window stays shut, because both draw on the same
    // five attempts.
    showStage(OTHER_GEAR);
    EXPECT_FALSE(openedWindow<InstanceInfoWin>());

    EXPECT_EQ(wordsIn("lbl_attempts"), "今日剩余次数：0");
    console("skip 86400");
    EXPECT_EQ(wordsIn("lbl_attempts"), "今日剩余次数：5");
    showStage(OTHER_GEAR);
    EXPECT_EQ(wordsIn("sweepBtn2"), "扫荡5次");
    EXPECT_FALSE(search::first("lbl_times")) << "only elite stages have attempts of their own";
}

TEST_F(StageWindow, EliteAttemptsRunOutAndAreBought) {
    console("set strength 100");
    console("set point 50");
    showStage(20101);
    press("sweepBtn2");
    openedWindow<CommonSweepWin>()->close();
    EXPECT_EQ(wordsIn("sweepBtn2"), "无法扫荡");
    EXPECT_EQ(wordsIn("lbl_times"), "0");

    press("sweepBtn1");
    EXPECT_TRUE(search::first("~消费50钻石购买1次挑战次数"));
    // The price stands in more than one place, so the first match is taken.
    tapOn(search::all("~50").at(0));
    comeToRest();
    EXPECT_EQ(timesAsked(SWEEP), 2);
    // Three sweeps and the bought one make 4 at 12 stamina, which leaves 52 of 100, and the 50
    // diamonds are spent.
    EXPECT_EQ(std::pair(me().point, me().strength), std::pair(0, 100 - 4 * 12));
    openedWindow<CommonSweepWin>()->close();
    tapOn("fightBtn");
    // Still the one purchase from before: with no diamonds left, the client refuses without asking
    // the server.
    EXPECT_EQ(timesAsked("/pvebattle/buyBossInsttanceTimes"), 1);
    EXPECT_EQ(FloatText::shownText(), "钻石不足，无法购买");
}

TEST_F(StageWindow, ABoughtAttemptIsShownThoughTheNextQuestionIsRefused) {
    // Uses up the three attempts of the day behind the client's back.
    server.replyTo(PveBattleAction::clearInstance(20101, 3));
    enter();
    showStage(20101);
    press("btn_Add");
    // The stage's details can't be fetched again, so the new count has to come from the purchase
    // itself.
    server.gateway.refuse("/pvebattle/instanceInfo");
    tapOn(search::all("~50").at(0));
    comeToRest();
    EXPECT_EQ(std::pair(wordsIn("lbl_times"), wordsIn("sweepBtn2")),
              std::pair(std::string("1"), std::string("扫荡1次")));
}

TEST_F(StageWindow, AQuestionThatOutlivesMidnightCostsNothing) {
    server.replyTo(PveBattleAction::clearInstance(20101, 3));
    enter();
    showStage(20101);
    const int diamonds = me().point;
    press("btn_Add");
    // The question was asked on the old day. By the time it is answered the three attempts are
    // back, so nothing may be bought or charged.
    console("skip 86400");
    tapOn(search::all("~50").at(0));
    comeToRest();
    EXPECT_EQ(std::pair(wordsIn("lbl_times"), me().point), std::pair(std::string("3"), diamonds));
}

TEST_F(StageWindow, AHigherVipLevelSellsMoreAttemptsAtOnce) {
    server.replyTo(PveBattleAction::clearInstance(20101, 3));
    // Each bought attempt is used at once, so after four rounds both the attempts and the
    // purchases are spent.
    for (int i = 0; i < 4; ++i) {
        server.replyTo(PveBattleAction::buyBossInsttanceTimes(20101));
        server.replyTo(PveBattleAction::clearInstance(20101, 1));
    }
    enter();
    showStage(20101);
    press("btn_Add");
    EXPECT_EQ(FloatText::shownText(), "购买次数已用完！");
    // The window stays open across the top-up, so the higher limit has to count without reopening
    // it.
    console("topup 206");
    press("btn_Add");
    EXPECT_TRUE(search::first("~消费50钻石购买1次挑战次数"));
}

TEST_F(StageWindow, ABoughtAttemptWaitsForStamina) {
    // Enough for exactly three sweeps at 12. The attempt bought afterwards finds no stamina and
    // has to be kept, not spent.
    console("set strength 36");
    showStage(20101);
    press("sweepBtn2");
    openedWindow<CommonSweepWin>()->close();
    press("fightBtn");
    tapOn(search::all("~50").at(0));
    comeToRest();
    EXPECT_EQ(wordsIn("lbl_times"), "1");
}

} // namespace
} // namespace zizod
