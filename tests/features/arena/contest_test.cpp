/*
 * Follows a player through a contest: joining a room, waiting for the draw, being called from
 * elsewhere, fighting, and leaving or losing the link at awkward moments. A test either joins a
 * real room at the practice gateway or opens the bracket with a room made by hand, in which a
 * match is already over. The call, the bracket and the battle come in their own time, so the tests
 * wait for conditions with until(). Delayed and refused replies set up the cases in which an old
 * answer meets a newer screen.
 */
#include "connector/action_callback_manager.h"
#include "connector/actions/contest_action.h"
#include "features/activities/open_activities.h"
#include "features/arena/contest/contest_enter_win.h"
#include "features/arena/contest/contest_win.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_win.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "features/battle/handles/fight_fixture.h"
#include "features/battle/open_battle.h"
#include "features/campaign/open_campaign.h"
#include "features/city/main_city_scene.h"
#include "features/guild/open_guild.h"
#include "features/own_link.h"
#include "game/link/player_pushes.h"
#include "platform/run_until.h"
#include "ui/notice.h"
#include "ui/scenes.h"
#include "ui/tip_win.h"

#include <gmock/gmock.h>

namespace zizod {
namespace {

struct Contest : FightFixture {
    // Asks the gateway directly and opens the room from its reply, without going through the entry
    // window.
    void join() {
        openContestRoom(server.replyTo(ContestAction::joinContest(0, "11011,11021,11031,,")));
        comeToRest();
    }
    // The opening is over when the mask over the bracket is hidden. The bracket must be open
    // already, since the window is used without a check.
    void awaitOpening() {
        until([] { return !as<UI10099>(openedWindow<ContestWin>()->find("ui"))->mc_mask->visible(); });
    }
    /// In the bracket above the city, when all seats are drawn.
    void awaitMatchOverOwnLink() {
        // The link is exchanged and connected first. Joining earlier would happen over the link
        // that is being replaced.
        takeTheGamesOwnLink(*this);
        runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
        showCity();
        join();
        console("skip 5");
    }
    /// As after a won match: the bracket opens while a gain of gold is held back.
    void returnTo(int matchType, bool won) {
        const auto match = make<ContestMatchDto>();
        match->matchState = ContestMatchDto::MatchState_Over;
        match->player1Id = me().id;
        // Reads as won ? me().id : (player2Id = "2001"). A lost match thus names the rival and
        // makes him the winner in one step, while a won one leaves player2Id unset.
        match->winPlayerId = won ? me().id : match->player2Id = "2001";
        const auto room = make<ContestRoomDto>();
        room->roomState = ContestRoomDto::RoomState_Playing;
        (matchType == ContestMatchDto::MatchType_Champion ? room->champion : room->eighth.emplace_back()) = match;
        // Has to come before the gift, or the 500 gold would be credited at once and there would
        // be nothing left to hold back.
        WealthNotifyProcessor::hold();
        console("give 1 500");
        open<ContestWin>(room);
    }

    // Read while the fixture is built, after its base and before the first step of a test, so
    // later sums can be compared with it.
    const int goldAtFirst = me().money;
};

TEST_F(Contest, TheRoomCanBeLeftOnlyBeforeTheDraw) {
    join();
    awaitOpening();
    EXPECT_EQ(wordsIn("lbl_time"), "等待其他玩家进入...");
    tapAndWait("btnClose");
    EXPECT_TRUE(openedWindow<PkWin>());
    // Leaving before the draw costs nothing: the gold is back at what it was before joining.
    EXPECT_EQ(me().money, goldAtFirst);

    join();
    // Lets the draw take place. From then on the close button leaves the bracket open and shows a
    // notice instead.
    console("skip 5");
    awaitOpening();
    tapAndWait("btnClose");
    EXPECT_EQ(FloatText::shownText(), "比赛中不允许进出房间");
    // The text ends in a single zero, so the countdown must be below ten seconds.
    EXPECT_THAT(wordsIn("lbl_time"), testing::StartsWith("开启倒数：00:00:0"));
    EXPECT_FALSE(openedWindow<ContestEnterWin>());
}

TEST_F(Contest, TheLentHeroesAreLookedUpOverTheBracket) {
    join();
    awaitOpening();
    const auto bracket = openedWindow<ContestWin>();
    tapAndWait("btn_preview");
    tapAndWait("10083/closeBtn");
    // Compares the window itself and not just its type: the bracket must have stayed open under
    // the preview, not been built again.
    EXPECT_EQ(openedWindow<ContestWin>(), bracket);
    EXPECT_TRUE(search::first("btn_team"));
}

TEST_F(Contest, TheShopLeadsBackToTheBracket) {
    join();
    awaitOpening();
    tapAndWait("resourceBar/0/addBtn");
    EXPECT_FALSE(openedWindow<ContestWin>());
    tapAndWait("btnClose");
    EXPECT_TRUE(search::first("10099/quarter0"));
}

TEST_F(Contest, APlayerWhoIsElsewhereIsCalledAndHisMatchFindsHim) {
    join();
    showCity();
    // Nothing is tapped here. The call, the bracket and the battle must follow one another even if
    // the player ignores the call.
    until([] { return bool(openedWindow<ContestEnterWin>()); });
    until([] { return bool(openedWindow<ContestWin>()); });
    until(Scenes::inBattle);
    awaitTurn();
    expectInStep();
}

TEST_F(Contest, HeldCurrenciesComeAfterTheOpeningOrWithTheWindowsEnd) {
    // Held gold is released in two ways. This match lets the opening run out, which brings 500;
    // the next window is closed before its opening ends and must still pay, which makes 1000.
    returnTo(ContestMatchDto::MatchType_Eighth, true);
    EXPECT_EQ(me().money, goldAtFirst);
    awaitOpening();
    EXPECT_EQ(me().money, goldAtFirst + 500);
    openedWindow<ContestWin>()->close();

    returnTo(ContestMatchDto::MatchType_Champion, true);
    openedWindow<ContestWin>()->close();
    EXPECT_EQ(me().money, goldAtFirst + 1000);
}

TEST_F(Contest, TheChampionsGoldComesWhenTheCoinsHaveLanded) {
    returnTo(ContestMatchDto::MatchType_Champion, true);
    awaitOpening();
    EXPECT_TRUE(search::first("~恭喜夺冠"));
    // For a champion the end of the opening isn't enough: the gold is still held while the coins
    // fly, and arrives within the next 3.
    EXPECT_EQ(me().money, goldAtFirst);
    pass(3);
    EXPECT_EQ(me().money, goldAtFirst + 500);
}

TEST_F(Contest, WhoIsKnockedOutLeavesWithoutAQuestion) {
    returnTo(ContestMatchDto::MatchType_Eighth, false);
    awaitOpening();
    tapAndWait("btnClose");
    // Closing the bracket resigns at once, with no question to answer first.
    EXPECT_EQ(timesAsked("/contest/resign"), 1);
    EXPECT_TRUE(openedWindow<PkWin>());
}

TEST_F(Contest, AMatchTakesItsPlayerFromAnotherBattle) {
    join();
    fight("ladder");
    const auto former = scene();
    // Waits for a scene other than the old battle. There may be none in between, hence the check
    // for null.
    until([&] { return scene() && scene() != former; });
    awaitTurn();
    expectInStep();
}

TEST_F(Contest, ALateCallDoesNotLeadOutOfTheMatch) {
    join();
    showCity();
    // Waits for the battle scene by its name and not for inBattle, so the call can still come
    // while the battle is being set up.
    until([] { return Scenes::sceneName() == Scenes::BATTLE; });
    // The late call can't enter the room any more, and its failure must leave the player in his
    // match.
    server.gateway.refuse("/contest/enterRoom");
    ContestEnterWin::openContestEnter(0);
    until(Scenes::inBattle);
    awaitTurn();
    expectInStep();
}

TEST_F(Contest, ACallOverABattleLeadsOutOfIt) {
    join();
    fight("ladder");
    // The same call as in the test above, but over a ladder battle. Here it has to lead out to the
    // bracket.
    ContestEnterWin::openContestEnter(0);
    until([] { return bool(openedWindow<ContestWin>()); });
}

TEST_F(Contest, TheCallLiesAboveAPageThatIsJustLoading) {
    join();
    showCity();
    // Keeps the page without its data for 7 seconds, so that the call comes while it is loading.
    server.gateway.delay(Ms(7000), "/player/leaderBoard");
    openRanks();
    comeToRest();
    EXPECT_TRUE(search::first("~战力"));
    EXPECT_TRUE(search::spotOn(search::first("btn_enter")));
}

TEST_F(Contest, WhoFollowsTheCallHasLeftTheQueueAndAnswersNoOldQuestion) {
    join();
    showCity();
    until([] { return bool(openedWindow<ContestEnterWin>()); });
    openedWindow<ContestEnterWin>()->close();
    openTournament();
    comeToRest();
    // The answers to what he did before the call come after it.
    server.gateway.delay(Ms(1100), "/teambattle/dto");
    server.gateway.delay(Ms(1200), "/pvpmatch/joinQueue");
    // The bracket's answer takes 500 ms and the two older ones 1100 and 1200. They arrive when the
    // bracket is already open and must not replace it.
    server.gateway.delay(Ms(500), "/contest/contestInfo");
    tapOn("btn_fight");
    openTeamBattle();
    TipWin::confirm("退出公会将会清空贡献度");
    ContestEnterWin::openContestEnter(1);
    until([] { return bool(openedWindow<ContestWin>()); });
    // The queue has to be left although the answer to joining it was still under way.
    EXPECT_EQ(timesAsked("/pvpmatch/leaveQueue"), 1);
    EXPECT_FALSE(search::first("~退出公会将会清空贡献度"));
    until(Scenes::inBattle);
}

TEST_F(Contest, TheCityCelebratesNothingBehindWhoFollowsTheCall) {
    server.gateway.command(R"(reply /newbie/openFunctionEffectState OpenFunctionStateDto {"stateStr": "0"})");
    // Switched off while the city opens, so that the celebration doesn't start before the call
    // window lies over it. The test then starts it by hand.
    FunctionLocks::sShowOpen(false);
    showCity();
    FunctionLocks::sShowOpen(true);
    openWindow<ContestEnterWin>(9);
    as<MainCityScene>(Scenes::mainCityScene())->locks->showOpenEffect();
    server.gateway.delay(Ms(500), "/contest/contestInfo");
    pass(0.5);
    tapAndWait("btn_enter");
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 0);
    showCity();
    // The celebration is put off, not lost: it takes place once the player is back in the city.
    EXPECT_EQ(timesAsked("/newbie/clickOpenFunction"), 1);
}

TEST_F(Contest, AnAnswerThatOpensAScreenDoesNotLeadOutOfTheMatch) {
    join();
    until(Scenes::inBattle);
    const auto match = scene();
    // Each is asked just before the next battle begins.
    const auto tapSpecialStages = [] {
        Town& town = *as<MainCityScene>(Scenes::currentScene())->town;
        // Scrolls the town to the button first, as a tap needs it in view.
        town.centreOn(town.parts->btn2->y());
        tapOn("mc_special");
    };
    const std::function<void()> doors[] = {openTeamBattle, openRanks,     openGuildBosses,
                                           gotoContest,    openWorldBoss, tapSpecialStages};
    // For each door, every reply is delayed by 5 seconds, so the screen's answer arrives after the
    // next battle has begun. None of them may open a window or leave the battle.
    for (const auto& open : doors) {
        Scenes::showCity();
        comeToRest();
        server.gateway.delay(Ms(5000));
        open();
        TipWin::confirm("退出公会将会清空贡献度");
        openBattle(copyOf(match->data()));
        until(Scenes::inBattle);
        // Makes sure that answers are still awaited at this point. Without them the checks below
        // would pass without testing anything.
        EXPECT_GT(ActionCallbackManager::count(), 0);
        comeToRest();
        EXPECT_TRUE(Scenes::inBattle());
        EXPECT_FALSE(search::first("~退出公会将会清空贡献度"));
        EXPECT_TRUE(WindowBase::opened().empty());
        EXPECT_FALSE(TitleMatchData::openedPk()) << "or the next call wouldn't reach him";
    }
}

TEST_F(Contest, WhoHasLeftItSinceHisLoginIsNotLedBackThere) {
    join();
    console("handicap 1");
    until(Scenes::inBattle);
    takeTheGamesOwnLink(*this);
    runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
    until(Scenes::inBattle);
    // Plays the match to its end, looking before each move whether the last one has decided it.
    for (awaitTurn(); !scene()->decided(); awaitTurn()) move();
    until([] { return bool(search::spotOn(search::first("okBtn"))); });
    tapAndWait("okBtn");
    awaitOpening();
    tapOn("btn_giveUp");
    tapAndWait("~确定");
    openedWindow<PkWin>()->close();
    comeToRest();
    // The choice of tickets must not appear after the hub is closed. The login in mid-match
    // remembered a way back to the contest, and giving up has to end it.
    EXPECT_EQ(search::words().find("选择你的门票"), std::string::npos);
}

TEST_F(Contest, WhoLosesTheLinkBetweenTwoMatchesIsLedBackToTheBracket) {
    awaitMatchOverOwnLink();
    server.gateway.drop();
    logInAgain();
    // Stops the test here if the bracket is missing, because awaitOpening() would go through a
    // null window.
    ASSERT_TRUE(openedWindow<ContestWin>());
    awaitOpening();
    EXPECT_THAT(wordsIn("lbl_time"), testing::StartsWith("开启倒数："));
    until(Scenes::inBattle);
}

TEST_F(Contest, AWayThatEndsWithTheLoginIsTakenAnew) {
    awaitMatchOverOwnLink();
    // Each login asks for the backpack, so a higher count shows that the new login has begun.
    const int logins = timesAsked("/player/backpack");
    server.gateway.delay(Ms(1000), "/player/backpack");
    server.gateway.drop();
    runUntil([] { return bool(search::first("~网络异常")); }, 0);
    pass(0.5);
    tapOn("~确定");
    until([&] { return timesAsked("/player/backpack") > logins; });
    // The backpack takes 1 second and the contest 2, so the way to the contest starts during the
    // login and is still unanswered when the login ends. The bracket must open all the same.
    server.gateway.delay(Ms(2000), "/contest/contestInfo");
    gotoContest();
    comeToRest();
    EXPECT_TRUE(openedWindow<ContestWin>());
}

TEST_F(Contest, ARoomThatEndedWithTheGatewayIsLeftWithoutAWord) {
    takeTheGamesOwnLink(*this);
    runUntil([] { return !ConnectorClient::isConnecting(); }, 0);
    comeToRest();
    join();
    // Leaves the room at the gateway alone. The client still believes that it is in it when the
    // link drops.
    server.replyTo(ContestAction::exitRoom());
    server.gateway.drop();
    logInAgain();
    EXPECT_FALSE(openedWindow<ContestWin>());
    EXPECT_EQ(FloatText::shownText(), "");
}

TEST_F(Contest, WhoLeavesABracketThatNeverCameCanStillBeCalled) {
    showCity();
    // Sets the state in the client's own record. With both requests refused and no room given, the
    // window stays an empty bracket that the player has to close himself.
    me().specialState = ZizodPlayerDto::SpecialState_CONTESTING;
    server.gateway.refuse("/contest/enterRoom");
    server.gateway.refuse("/contest/contestInfo");
    open<ContestWin>(Ref<ContestRoomDto>());
    comeToRest();
    tapAndWait("btnClose");
    EXPECT_TRUE(openedWindow<PkWin>());
    EXPECT_FALSE(TitleMatchData::openedPk());
}

TEST_F(Contest, ABracketThatTheServerHasForgottenLeadsToTheHub) {
    // No room is given and nothing is refused, so the gateway itself answers that there is none.
    // The window then gives way to the hub without a tap.
    open<ContestWin>(Ref<ContestRoomDto>());
    comeToRest();
    EXPECT_FALSE(openedWindow<ContestWin>());
    EXPECT_TRUE(openedWindow<PkWin>());
}

} // namespace
} // namespace zizod
