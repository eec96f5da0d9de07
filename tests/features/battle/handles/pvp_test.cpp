/*
 * Plays real-time two-player battles against the test server and checks that the client stays
 * level with it through late moves, dropped links, refused requests and an opponent who leaves. A
 * test starts a battle, usually with fight, then mixes the player's own actions with notices
 * injected by push, and waits with awaitTurn or awaitResult before it looks at the outcome. Tests
 * that need an exact moment, such as a notice before the scene has appeared, open a small battle
 * directly and give no time between the steps. Chat lines pushed into a battle serve as a marker
 * of what storage keeps after a lost link and drops after the end.
 */
#include "features/battle/handles/fight_fixture.h"

#include "features/arena/room/morra_win.h"
#include "features/battle/hud/min_chat_data.h"
#include "features/battle/open_battle.h"
#include "features/battle/results/battle_result_win.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr auto ready = "/pvpbattle/ready";

struct RealTimeBattle : FightFixture {
    void playTurn() {
        move();
        awaitTurn();
    }
    void awaitResult() {
        // The null check must come first, as the window may not exist yet. An open window isn't
        // enough either: tests read the result once it has been shown.
        until([] { return openedWindow<BattleResultWin>() && openedWindow<BattleResultWin>()->shown(); });
    }
    static Ref<Pvp2BattleDto> duelOf(int type) {
        const auto battle = smallBattle<Pvp2BattleDto>();
        battle->battleType = type;
        return battle;
    }
    // The id brings its own quotation marks, so it can be joined straight into the JSON of a
    // notice.
    std::string opponent() { return '"' + scene()->anti().member().id + '"'; }
    // Counts through a new MinChatData, so the number reflects what is stored under this battle's
    // id and can be asked after the scene has gone.
    static size_t storedLines(const std::string& battle) { return make<MinChatData>(battle)->lines().size(); }
};

TEST_F(RealTimeBattle, IsPlayedTurnByTurnToItsResult) {
    fight("contest");
    EXPECT_EQ(wordsIn("roundTxt"), "1/10");
    // The state is compared before every turn, the first included. HasFailure ends the loop at the
    // first mismatch, as a battle out of step might never be decided.
    for (; !scene()->decided() && !HasFailure(); playTurn()) expectInStep();
    awaitResult();
}

TEST_F(RealTimeBattle, AutoPlayMovesOnlyInTheOwnTurn) {
    fight("ranked");
    tapOn("autoBtn");
    awaitResult();
    EXPECT_TRUE(scene()->myAuto()) << "a refused move would have ended it";
}

TEST_F(RealTimeBattle, TheClockWarnsAndTheServerPassesForALatePlayer) {
    fight("ranked");
    // The card follows a hinted pair, but the turn isn't finished, so a selection is left for the
    // timeout to clear.
    const auto first = scene()->controller().hint().findAllPairLineData().at(0);
    dragCard(scene(), first.posIndex[0], first.posIndex[2]);
    // Stopping at 11 lets the next second cross the border: the face still has look 0 at 11 and
    // has look 1 at 10.
    until([] { return wordsIn("face/txt") == "11"; });
    const auto looks = as<DisplayGroup>(search::first("face/looks"));
    EXPECT_EQ(looks->currentIndex(), 0);
    pass(1);
    EXPECT_EQ(looks->currentIndex(), 1);

    until([] { return FloatText::shownText() == "超时操作"; });
    EXPECT_FALSE(search::first("face/txt"));
    EXPECT_TRUE(scene()->controller().selectZizodArr().empty());
    awaitTurn();
    expectInStep();

    // From here the player does nothing, so the turns run out one after another and the battle is
    // lost.
    awaitResult();
    EXPECT_FALSE(scene()->battleResult().isWin);
}

TEST_F(RealTimeBattle, ALinkLostAtAnyMomentLeadsBackIntoIt) {
    fight("ranked");
    push(R"(BattleChatNotify {"msg": "你好"})");
    // The link drops right after the move, 2 seconds later and 11 seconds later, so that the login
    // falls into different moments of the exchange. The chat line pushed above has to survive all
    // three.
    for (const double seconds : {0.0, 2.0, 11.0}) {
        SCOPED_TRACE(seconds);
        move();
        pass(seconds);
        server.gateway.drop();
        logInAgain();
        awaitTurn();
        expectInStep();
        EXPECT_GT(storedLines(scene()->data()->id), 0u);
    }
}

TEST_F(RealTimeBattle, AnEndWhileTheLinkIsDownIsToldOnceAtTheNextLogin) {
    fight("ranked");
    push(R"(BattleChatNotify {"msg": "你好"})");
    // Copied now, because the battle scene is gone once the login has led to the city.
    const std::string battle = scene()->data()->id;
    server.gateway.drop();
    until([] { return bool(search::first("~网络异常")); });
    // The battle runs on without the player for these 61 seconds and is over before he logs in.
    // His login must then lead to the city with a message, not to a result window.
    pass(61);
    logInAgain();
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
    EXPECT_FALSE(openedWindow<BattleResultWin>());
    EXPECT_TRUE(search::first("~断线期间战斗已结束，你失败了"));
    EXPECT_EQ(storedLines(battle), 0u);
    tapOn("~确定");

    // A second login proves that the message was used up by the first.
    server.gateway.drop();
    logInAgain();
    EXPECT_FALSE(search::first("~断线期间"));
}

TEST_F(RealTimeBattle, AnEndThatThePlayerHasSeenIsNotToldAgain) {
    fight("ranked");
    awaitResult();
    server.gateway.drop();
    logInAgain();
    EXPECT_FALSE(search::first("~断线期间"));
}

TEST_F(RealTimeBattle, ALostReadyOrMoveDoesNotHaltIt) {
    fight("ranked");
    // The turn has to come back although the server refuses the ready request; the same is then
    // tried with a pass.
    server.gateway.refuse(ready);
    playTurn();
    expectInStep();
    server.gateway.refuse("/pvpbattle/pass");
    tapOn("passBtn");
    awaitTurn();
    move("/pvpbattle/putZizod");
    awaitTurn();
    expectInStep();
}

TEST_F(RealTimeBattle, TheOpponentGoesOfflineComesBackAndLeaves) {
    fight("ranked");
    // A notice about the player himself must show no tip; the same notice with the opponent's id
    // does.
    push(R"(BattleMembeInOutNotify {"out": true, "countdownMs": 9000, "playerId": ")" + me().id + "\"}");
    EXPECT_FALSE(search::first("battleInOutTip"));
    push(R"(BattleMembeInOutNotify {"out": true, "countdownMs": 9000, "playerId": )" + opponent() + "}");
    EXPECT_EQ(FloatText::shownText(), "对方离线");
    pass(2.1);
    // 9 seconds less 2.1 leave 6.9, shown as 7, so the countdown rounds up.
    EXPECT_EQ(wordsIn("countdownTxt"), "7");
    // Without "out" the field keeps its default, and the notice means a return.
    push(R"(BattleMembeInOutNotify {"playerId": )" + opponent() + "}");
    EXPECT_EQ(FloatText::shownText(), "对方重进");
    EXPECT_FALSE(search::first("battleInOutTip"));

    move();
    server.settle();
    // The exit arrives while the move is still being played, so the result has to wait for the end
    // of the turn.
    push(R"(BattleMemberExitNotify {"exitPlayerId": )" + opponent() + "}");
    EXPECT_FALSE(openedWindow<BattleResultWin>()) << "the turn is played to its end";
    awaitResult();
    EXPECT_TRUE(scene()->battleResult().isWin);
}

TEST_F(RealTimeBattle, WhatHappensBehindTheCurtainIsNotLost) {
    openBattle(duelOf(Pvp2BattleDto::Pvp2BattleType_InviteBattle));
    // Both notices come straight after openBattle, before the scene is there to receive them. They
    // must be kept and then applied: first the tip, then the victory.
    push(R"(BattleMembeInOutNotify {"out": true, "countdownMs": 60000, "playerId": "a"})");
    push(R"(BattleMemberExitNotify {"exitPlayerId": "a"})");
    until([] { return bool(search::first("battleInOutTip")); });
    awaitResult();
    EXPECT_TRUE(scene()->battleResult().isWin);
}

TEST_F(RealTimeBattle, AnOpponentWhoLeavesBetweenTheHandsAndTheDuelHasLost) {
    showCity();
    // This exit belongs to no open battle and must not spoil the later one of "a", the opponent in
    // the small battle.
    push(R"(BattleMemberExitNotify {"exitPlayerId": "former"})");
    open<MorraWin>();
    const auto hands = make<MoraResultNotify>();
    hands->battleDto = duelOf(Pvp2BattleDto::Pvp2BattleType_InviteBattle);
    server.gateway.push(hands);
    server.settle();
    push(R"(BattleMemberExitNotify {"exitPlayerId": "a"})");
    awaitResult();
    EXPECT_TRUE(scene()->battleResult().isWin);
}

TEST_F(RealTimeBattle, AnOpponentWhoLeavesAMatchBeforeItHasTakenThePlayerFromHisDuelHasLost) {
    fight("ranked");
    const auto former = scene();
    const auto match = make<BattleStartNotify>();
    match->battleDto = duelOf(Pvp2BattleDto::Pvp2BattleType_Contest);
    server.gateway.push(match);
    push(R"(BattleMemberExitNotify {"exitPlayerId": "a"})");
    // The old scene stays current for a while, and there may be none in between, so the wait asks
    // for a scene that exists and is a different one.
    until([&] { return scene() && scene() != former; });
    awaitResult();
    EXPECT_TRUE(scene()->battleResult().isWin);
}

TEST_F(RealTimeBattle, LeavingAsksFirst) {
    fight("invitation");
    push(R"(BattleChatNotify {"msg": "你好"})");
    const std::string battle = scene()->data()->id;
    tapOn("backBtn");
    pass(0.5);
    EXPECT_TRUE(search::first("~邀请pk中途退出作失败处理，是否要退出？"));
    tapOn("~确定");
    until([] { return !Scenes::inBattle(); });
    EXPECT_EQ(Scenes::sceneName(), Scenes::CITY);
    // Leaving of one's own accord ends the battle for good, so its chat is dropped from storage.
    EXPECT_EQ(storedLines(battle), 0u);
}

} // namespace
} // namespace zizod
