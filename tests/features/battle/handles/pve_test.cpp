/*
 * Plays whole battles that the practice gateway decides, and disturbs them with refusals, lost
 * answers, dropped links and senseless replies. The tests bring a battle to the player's turn,
 * prepare the gateway for the request to come, act through buttons and cards, and wait for the
 * next turn or the result. Afterwards the scene must agree with the gateway's record, and counts
 * of requests show whether it asked again or refreshed.
 */
#include "features/battle/handles/fight_fixture.h"

#include "connector/actions/pve_battle_action.h"
#include "features/battle/open_battle.h"
#include "features/battle/results/battle_lose_win.h"
#include "features/battle/results/battle_pass_win.h"
#include "features/campaign/data/instance_data.h"
#include "messages/activity.h"
#include "ui/flaws.h"
#include "ui/notice.h"
#include "ui/scenes.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

constexpr auto put = "/pvebattle/putZizod", refresh = "/pvebattle/refreshBattle", leave = "/pvebattle/exitBattle";
constexpr auto threeWaves = "stage 15070";

struct ServerRunBattle : FightFixture {
    // Needs the player's turn. It also returns when the battle was decided by the move, so loops
    // must ask for that themselves.
    void playTurn() {
        move();
        awaitTurn();
    }
    template<class W> void awaitWindow() {
        // An opened window may not be shown yet, so both are awaited.
        until([] { return openedWindow<W>() && openedWindow<W>()->shown(); });
    }
    // Only sends the wish to leave. Whether the battle ends depends on the gateway's answer, so
    // the caller waits for what it expects.
    void confirmLeaving() {
        tapOn("backBtn");
        pass(0.5);
        tapOn("~确定");
    }
};

TEST_F(ServerRunBattle, AStageIsWonByHandThroughAllItsWaves) {
    fight(threeWaves);
    int waves = 0;
    // Stops at the first failure, since a scene out of step would repeat the same complaint turn
    // after turn.
    for (; !scene()->decided() && !HasFailure(); playTurn()) {
        expectInStep();
        waves = as<PveBattleDto>(scene()->data())->monsterIndex;
    }
    // The index is read before each turn, so it is that of the last wave in which the player
    // moved.
    EXPECT_GT(waves, 1);
    awaitWindow<BattlePassWin>();
    // The window is shown before its button can be reached, so the button is awaited separately.
    until([] { return search::spotOn(search::first("okBtn")).has_value(); });
    tapAndWait("okBtn");
}

TEST_F(ServerRunBattle, AutoPlayLosesAHopelessOne) {
    fight("elite life=1 team=11001");
    tapOn("autoBtn");
    awaitWindow<BattleLoseWin>();
    EXPECT_EQ(scene()->my().member().currentHp, 0);
}

TEST_F(ServerRunBattle, EveryKindCanBeSkippedToItsEnd) {
    for (const char* kind : {threeWaves, "activity", "expedition", "team", "ladder", "tournament"}) {
        SCOPED_TRACE(kind);
        fight(kind);
        // In the middle of a round.
        move();
        pass(1.5);
        // One skip need not reach the end. When the player gets another turn and no window is
        // open, the button is tapped again.
        for (; WindowBase::opened().empty(); awaitTurn()) tapOn("skipBtn");
        comeToRest();
        // The cards of achievements, which come with the result, take no touches.
        EXPECT_EQ(std::ranges::count_if(WindowBase::opened(), [](const auto& window) { return window->touchable(); }),
                  1);
        // The result is closed before the next kind begins, or its window would still be counted
        // there.
        WindowBase::opened().front()->close();
    }
}

TEST_F(ServerRunBattle, ASkipWithoutAnEndRefreshesAndMayBeTriedAgain) {
    fight("stage 10050");
    // Lowers the player's level for one tap, which must be answered with a hint; the old value is
    // kept to be put back.
    const int level = std::exchange(me().vipDto->id, 1);
    tapOn("skipBtn");
    EXPECT_TRUE(FloatText::shownText().ends_with("开启战斗跳过功能"));
    me().vipDto->id = level;
    // An empty list is an answer without rounds, so the scene learns of no end and has to ask for
    // the record.
    server.gateway.reply("/pvebattle/skip", make<ListDto>());
    tapOn("skipBtn");
    awaitTurn();
    EXPECT_EQ(timesAsked(refresh), 1);
    server.gateway.reply("/pvebattle/skip", {});
    tapOn("skipBtn");
    until([] { return scene()->decided(); });
    scene()->battleHandle()->exit();
    comeToRest();
}

TEST_F(ServerRunBattle, ARefusedSkipOnASlowScreenRefreshesOnceAndTheBattleGoesOn) {
    fight("worldboss");
    server.gateway.refuse("/pvebattle/skip");
    move();
    pass(1.5);
    tapOn("skipBtn");
    // Every answer comes before the next frame.
    for (int frame = 0; frame < 600 && !HasFailure(); ++frame) {
        server.settle();
        step(0.1);
    }
    EXPECT_LE(timesAsked(refresh), 2);
    expectInStep();
    playTurn();
    // One move before the refused skip and one after it lead from round 1 to 3; the skip itself
    // has cost no round.
    EXPECT_EQ(scene()->round(), 3);
}

TEST_F(ServerRunBattle, AWinBeforeMidnightTakesNothingFromTheNewDay) {
    const int attempts = InstanceData::equipAttemptsLeft();
    console("handicap 1");
    openBattle(server.replyTo(PveBattleAction::startBattle(30101)));
    awaitTurn();
    tapOn("skipBtn");
    awaitWindow<BattlePassWin>();
    // 86400 seconds are one day, so the result is closed on the day after the win.
    console("skip 86400");
    until([] { return search::spotOn(search::first("okBtn")).has_value(); });
    tapAndWait("okBtn");
    comeToRest();
    EXPECT_FALSE(Scenes::inBattle());
    // The same stage costs one attempt when it is left on the day of the win, as the next test
    // shows. Here the new day's count must stay whole.
    EXPECT_EQ(InstanceData::equipAttemptsLeft(), attempts);
}

TEST_F(ServerRunBattle, HoweverAWonStageIsLeftThePlayerHasWhatItBrought) {
    constexpr int stage = 30101;
    for (const bool resultShown : {false, true}) {
        SCOPED_TRACE(resultShown ? "over the result" : "during the last blows");
        // Read anew in each pass, because the first pass has already used up an attempt.
        const int attempts = InstanceData::equipAttemptsLeft();
        console("handicap 1");
        openBattle(server.replyTo(PveBattleAction::startBattle(stage)));
        awaitTurn();
        tapOn("skipBtn");
        until([] { return scene()->decided(); });
        // Without this wait the city is shown while the battle is decided but its result is not
        // yet on the screen.
        if (resultShown) awaitWindow<BattlePassWin>();
        Scenes::showCity();
        comeToRest();
        EXPECT_EQ(InstanceData::equipAttemptsLeft(), attempts - 1);
        expectAgreement();
    }
}

TEST_F(ServerRunBattle, AStageWhoseEndWasLostOnTheWayHasBroughtTheSame) {
    console("handicap 1");
    openBattle(server.replyTo(PveBattleAction::startBattle(30101)));
    awaitTurn();
    server.gateway.ignore("/pvebattle/skip");
    tapOn("skipBtn");
    // The gateway plays the skip after all, but its answer does not go to the scene: the stage is
    // won there while the player still sees it running.
    server.exchange(PveBattleAction::skip());
    until([] { return !Scenes::inBattle(); });
    comeToRest();
    expectAgreement();
}

TEST_F(ServerRunBattle, ARefusedMoveKeepsTheFirstCardAndEndsAutoPlay) {
    fight("worldboss");
    server.gateway.refuse(put, "不行");
    playTurn();
    EXPECT_EQ(FloatText::shownText(), "不行");
    // The refused second card has gone back to the hand, while the first still lies on its cell.
    EXPECT_EQ(scene()->controller().selectZizodArr().size(), 1);
    // A card on the table would keep auto play from being switched on.
    scene()->controller().takeBackAll();

    server.gateway.refuse();
    tapOn("autoBtn");
    awaitTurn();
    EXPECT_FALSE(scene()->myAuto());
    // Two refused requests, one by hand and one by auto play, have led to two refreshes.
    EXPECT_EQ(timesAsked(refresh), 2);
    playTurn();
    // Neither refusal has advanced the battle, so this is the first move that counts.
    EXPECT_EQ(scene()->round(), 2);
}

TEST_F(ServerRunBattle, AMoveWhoseAnswerIsLostIsPlayedBackAndNotMadeTwice) {
    fight("worldboss");
    const auto handle = scene()->battleHandle();
    move(put);
    awaitTurn();
    // Round 3 would mean that the move was sent again and played a second time.
    EXPECT_EQ(scene()->round(), 2);
    EXPECT_EQ(scene()->battleHandle(), handle) << "the scene is not built anew";
    expectInStep();
}

TEST_F(ServerRunBattle, AutoPlayRepeatsAMoveThatNeverArrived) {
    fight(threeWaves);
    // Unlike in the test above, nobody hands the lost request to the gateway, so the move has not
    // been played and must be repeated unchanged.
    server.gateway.ignore(put);
    tapOn("autoBtn");
    until([&] { return timesAsked(put) == 2; });
    std::vector<std::vector<Value>> moves;
    // The gateway's list also holds the requests that it ignored, so the lost move and its
    // repetition both stand in it.
    for (const auto& request : server.gateway.heard())
        if (request->action == put) moves.push_back(request->params);
    EXPECT_TRUE(moves[0] == moves[1]);
    scene()->myAuto(false);
}

TEST_F(ServerRunBattle, ALinkLostAtAnyMomentLeadsBackIntoIt) {
    fight("worldboss");
    const std::string id = scene()->data()->id;
    // Seconds between the move and the break. The negative one stands for a move whose answer was
    // lost before the link; even at 0.0 about 0.3 seconds have passed, which the drag of a card
    // waits after its drop.
    for (const double seconds : {-1.0, 0.0, 0.7, 3.0, 8.0}) {
        SCOPED_TRACE(seconds);
        const int round = scene()->round();
        move(seconds < 0 ? put : "");
        pass(std::max(seconds, 0.0));
        server.gateway.drop();
        logInAgain();
        awaitTurn();
        EXPECT_EQ(scene()->data()->id, id);
        // The move was played before the break, so the battle must come back further on than it
        // was left.
        EXPECT_GT(scene()->round(), round);
        expectInStep();
    }
}

TEST_F(ServerRunBattle, NonsenseIsPlayedAsFarAsItGoesAndThenRefreshed) {
    // Indices outside the table and hand, a hero that does not exist, null entries and results
    // that lack parts. Each reply gets a fresh battle, so that one cannot hide the effect of
    // another.
    const std::string rounds[] = {
        R"("myPutZizod": {"tableIndex1": 99, "zizodIndex1": -4}, "myResult": {"lines": [40], "modelTypes": [1]})",
        R"("antiResult": {"lines": [1, 2], "modelTypes": [77], "oneLineResults": [null]})",
        R"("antiPutZizod": {"tableIndex1": 12, "zizodIndex1": 9, "tableIndex2": -1}, "antiResult": {})",
        R"("antiResult": {"oneLineResults": [{"petAttacks": [null, {"petId": "nobody", "myHp": 0, "antiHp": 0}]}]})",
        R"("antiActiveSkillResults": [null, {"petId": "nobody"}], "myReset": {"handJokerResets": [8]})",
    };
    for (const std::string& round : rounds) {
        SCOPED_TRACE(round);
        fight("stage 10050");
        console("reply /pvebattle/pass PveRoundResult {" + round + "}");
        tapOn("passBtn");
        awaitTurn();
        // The invented round is not in the gateway's record, so agreement shows that the scene has
        // dropped it.
        expectInStep();
    }
}

TEST_F(ServerRunBattle, AFrozenPlayerIdlesAndKeepsHisHand) {
    fight("worldboss");
    console("skill 114_3 anti");
    constexpr auto idle = "/pvebattle/idle";
    server.gateway.refuse(idle);
    // The freezing may take some turns to come about, so up to four are played until the first
    // idle request is seen.
    for (int turns = 0; turns < 4 && timesAsked(idle) == 0; ++turns) playTurn();
    // The refused request and the one that followed it.
    EXPECT_EQ(timesAsked(idle), 2);
    expectInStep();

    std::string told;
    // The text is caught at the moment of the request, because a later one may have replaced it by
    // the end of the turn.
    server.gateway.onRequest = [&](const GeneralRequest& request) {
        if (request.action == idle) told = FloatText::shownText();
    };
    console("skill 114_3 anti");
    for (int turns = 0; turns < 4 && timesAsked(idle) == 2; ++turns) playTurn();
    // The function refers to a local variable of this test and must not outlive it.
    server.gateway.onRequest = nullptr;
    EXPECT_EQ(told, "你被冻住了，本回合无法行动");
    expectInStep();
}

TEST_F(ServerRunBattle, LeavingThatFailsLetsTheRoundPlayOn) {
    fight("activity");
    move();
    pass(1);
    server.gateway.refuse(leave);
    confirmLeaving();
    // The failed leaving must not stop the round that was being played, so a next turn has to
    // come.
    awaitTurn();
    expectInStep();
    playTurn();
    confirmLeaving();
    until([] { return !Scenes::inBattle(); });
    // One refused and one granted: the refusal is not followed by a repetition of its own.
    EXPECT_EQ(timesAsked(leave), 2);
}

TEST_F(ServerRunBattle, AnExpeditionCannotBeLeftButARefusedRefreshLeavesIt) {
    fight("expedition");
    tapOn("backBtn");
    EXPECT_EQ(FloatText::shownText(), "远征不允许退出");
    server.gateway.refuse(refresh);
    // Called on the handle directly, since the expedition offers no way out by the button.
    scene()->battleHandle()->refreshBattle();
    until([] { return !Scenes::inBattle(); });
}

TEST_F(ServerRunBattle, TheGoalPanesFollowTheRounds) {
    fight(threeWaves);
    playTurn();
    tapOn("targetCon");
    pass(0.5);
    // Asked after the turn, so the pane is compared with the state that this round has brought
    // about.
    const auto stage = as<PveBattleDto>(serversState());
    EXPECT_FALSE(search::first("goalPane/star1"));
    // A rate that ends in ",1" counts as reached, and only then is its star expected in the pane.
    EXPECT_EQ(bool(search::first("goalPane/star2")), stage->towRate.ends_with(",1"));
    EXPECT_EQ(bool(search::first("goalPane/star3")), stage->threeRate.ends_with(",1"));
    EXPECT_THAT(flawsOf(search::first("goalPane")), testing::IsEmpty());
    tapAt(centreOf(search::first("goalPane")));
    EXPECT_FALSE(search::first("goalPane"));

    fight("activity 1001");
    playTurn();
    tapOn("targetCon");
    const auto activity = as<PartyBattleDto>(serversState());
    // A value of zero would let the pane pass without having followed the round.
    EXPECT_GT(activity->conditionValue, 0);
    EXPECT_TRUE(wordsIn("goalPane/conditionTxt").ends_with("：" + std::to_string(activity->conditionValue)));
    EXPECT_EQ(wordsIn("goalPane/rewardNum"), "x" + std::to_string(activity->rewardValue));
    EXPECT_TRUE(search::first("goalPane/rewardPos/shownIcon"));
    EXPECT_THAT(flawsOf(search::first("goalPane")), testing::IsEmpty());
    if (std::getenv("ZIZOD_PICTURES")) savePicture("activity-goal");
}

} // namespace
} // namespace zizod
