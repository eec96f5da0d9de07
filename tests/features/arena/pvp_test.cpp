/*
 * Drives the player-versus-player features from the hub's banners to the battle, against a
 * scripted gateway. Tests set up the state with console replies, pushes, refusals and delays, then
 * tap and let time pass in small steps, because countdowns, windows and late answers depend on it.
 * The checks compare what is on the screen with what the client's data and the server hold. For
 * ranked matches a second account joins the same gateway, so that both ends of the hand game are
 * played.
 */
#include "features/player_fixture.h"

#include "connector/actions/pvp_battle_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_win.h"
#include "features/arena/ranked/title_match_win.h"
#include "features/arena/room/morra_win.h"
#include "features/arena/room/pk_friend_invite_win.h"
#include "features/battle/handles/fight_fixture.h"
#include "game/data/main_city_data.h"
#include "practice/answers/arena/room.h"
#include "practice/realm_fixture.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using testing::HasSubstr;

struct Pvp : PlayerFixture {
    Pvp() { showCity(); }

    // The server settles before each tenth of a second, so its answers come in between the steps
    // rather than after the whole wait: 3.5 seconds take 35 rounds.
    void wait(double seconds) {
        for (int tenth = 0; tenth < seconds * 10; ++tenth) {
            server.settle();
            pass(0.1);
        }
    }
    void hub(PkMode mode = PkMode::any) {
        openPk(mode);
        comeToRest();
    }
    // The path must lead to something that replies with a floating text, since the text shown last
    // is what comes back.
    std::string answerTo(const char* path) {
        tapAndWait(path);
        return FloatText::shownText();
    }
    // The player is put in as playerId2, so his own hand belongs in mora2 and the other one in
    // mora1.
    void showHands(int own, int other) {
        push(StringUtils::format(R"(MoraResultNotify {"playerId2": "{0}", "mora2": {1}, "mora1": {2} })", me().id, own,
                                 other));
    }
    /// The veteran and a second account that waited already, in the hand game of a ranked match.
    void meet(OtherPlayer& rival) {
        rival.visit().player().grade = 40;
        // The rival has to be in the queue before the button is tapped, so that the veteran finds
        // an opponent already waiting.
        ASSERT_TRUE(rival.replyTo(PvpQualifyingAction::joinQueue()));
        hub(PkMode::ranked);
        tapAndWait("btn_rank");
        EXPECT_EQ(wordsIn("playerName1"), "rival");
        wait(3.5);
        ASSERT_TRUE(openedWindow<MorraWin>());
    }
};

TEST_F(Pvp, EachBannerTellsWhyItStaysShut) {
    // 90 seconds are a minute and a half, and some pass while the hub opens. The check therefore
    // ends at the minute, "00:01:".
    console(R"(reply /pvpmatch/matchInfo MatchDto {"startRemainSeconds": 90})");
    TitleMatchData::requestTitleMatch({}, true);
    hub();
    EXPECT_THAT(wordsIn("mode1/lbl_time"), HasSubstr("开启倒数：00:01:"));
    EXPECT_EQ(answerTo("mode1/bgGroup"), "锦标赛未开始");

    push(R"(ContestDto {"state": 1, "countDown": 0})");
    EXPECT_EQ(wordsIn("mode2/lbl_time"), "活动已结束");
    EXPECT_EQ(answerTo("mode2/bgGroup"), "活动已结束！");

    me().vipDto->id = 5;
    EXPECT_EQ(answerTo("mode3/bgGroup"), "Vip5开放功能！");
    // Grade 25 is one short of the 26 that the banner names.
    console("set grade 25");
    EXPECT_EQ(answerTo("mode0/bgGroup"), "26级开放");
}

TEST_F(Pvp, ATournamentThatStaysOverIsNotAskedForEverySecond) {
    hub();
    console(R"(reply /pvpmatch/matchInfo MatchDto {})");
    TitleMatchData::requestTitleMatch({}, true);
    server.settle();
    // The count is taken once the request made above has settled, so that only those caused by the
    // waiting are compared.
    const int before = timesAsked("/pvpmatch/matchInfo");
    wait(10);
    EXPECT_EQ(wordsIn("mode1/lbl_time"), "活动已结束");
    EXPECT_LE(timesAsked("/pvpmatch/matchInfo") - before, 2);
}

TEST_F(Pvp, TheTournamentsTimeComesAlsoAfterARefusal) {
    // What was known is forgotten first, so the time on the banner cannot come from an earlier
    // answer; after the refusal it takes another request to get it.
    TitleMatchData::forget();
    server.gateway.refuse("/pvpmatch/matchInfo");
    hub();
    EXPECT_THAT(wordsIn("mode1/lbl_time"), HasSubstr("剩余时间："));
}

TEST_F(Pvp, TheTournamentsWindowStaysOpenFromOneToTheNext) {
    console(R"(reply /pvpmatch/matchInfo MatchDto {"endRemainSeconds": 3})");
    TitleMatchData::requestTitleMatch({}, true);
    openTournament();
    wait(1);
    EXPECT_THAT(wordsIn("10092/lbl_time"), HasSubstr("剩余时间00:00:0"));
    // The tournament ends during the long wait below. The request that follows is refused, so the
    // next countdown is only shown if the client asks again.
    server.gateway.refuse("/pvpmatch/matchInfo");
    console(R"(reply /pvpmatch/matchInfo MatchDto {"startRemainSeconds": 4})");
    wait(8.5);
    EXPECT_THAT(wordsIn("10092/lbl_time"), HasSubstr("开启倒数：00:00:0"));
    EXPECT_EQ(answerTo("btn_fight"), "锦标赛未开始");
    // 3300 seconds are 55 minutes, so a few seconds after the answer the time left begins with
    // 00:54.
    console(R"(reply /pvpmatch/matchInfo MatchDto {"endRemainSeconds": 3300})");
    wait(5);
    EXPECT_THAT(wordsIn("10092/lbl_time"), HasSubstr("剩余时间00:54:"));
}

TEST_F(Pvp, OnlyTheNewModeCelebrates) {
    ASSERT_TRUE(openPkUnlock(OpenFunction::betRooms));
    settle();
    EXPECT_TRUE(search::first("mode3/mc_lock"));
    EXPECT_FALSE(search::first("mode0/mc_lock"));
    wait(2);
    EXPECT_FALSE(search::first("mode3/mc_lock"));
}

TEST_F(Pvp, AWayToTheContestThatFailsCanBeTakenAgain) {
    server.gateway.refuse("/contest/contestInfo");
    gotoContest();
    // The mark is set as soon as the way is taken. A refusal has to clear it, or the way would
    // still count as taken.
    EXPECT_TRUE(TitleMatchData::openedPk());
    comeToRest();
    EXPECT_FALSE(TitleMatchData::openedPk());
}

TEST_F(Pvp, WonDiamondsFlyInWithoutChangingTheBalance) {
    console("set point 500");
    TitleMatchData::toCity(true);
    gotoBetPk(true, 95);
    server.settle();
    pass(0.1);
    // The bar starts at the balance less the winnings, 500 - 95 = 405, and climbs back to 500 as
    // they arrive. Only the display moves; the balance is 500 throughout.
    EXPECT_EQ(wordsIn("resourceBar/0/lbl_point"), "405");
    EXPECT_EQ(me().point, 500);
    wait(5);
    EXPECT_EQ(wordsIn("resourceBar/0/lbl_point"), "500");
}

TEST_F(Pvp, TheHandGameNamesTheWinnerAndIsPlayedAgainWithoutABattle) {
    open<MorraWin>();
    // Each row holds the own hand, the other hand and the verdict: 1 beats 2, 2 beats 3 and 3
    // beats 1.
    const std::tuple<int, int, const char*> cases[] = {
        {1, 2, "您赢了"}, {3, 1, "您赢了"}, {3, 2, "您输了"}, {1, 3, "您输了"}, {2, 2, "平手"}};
    for (const auto& [own, other, text] : cases) {
        showHands(own, other);
        EXPECT_THAT(FloatText::shownText(), HasSubstr(text)) << own << " against " << other;
        wait(1.2);
        // After each result the countdown must be back at 5, ready for another hand.
        EXPECT_EQ(wordsIn("countDownTxt"), "5");
    }
    wait(5.5); // The gateway knows of no such game, and refuses the hand.
    EXPECT_FALSE(search::first("button0")) << "under the reason";
    wait(2.5);
    tapAndWait("button0");
    EXPECT_FALSE(openedWindow<MorraWin>());
}

TEST_F(Pvp, TheLastPickCountsAndLeadsIntoTheBattle) {
    OtherPlayer rival(server.gateway, "rival");
    meet(rival);
    // The rival holds 1. The last pick, 3, beats it and makes the veteran the first player; had
    // the earlier 2 counted, the rival would have won and the check below would fail.
    rival.replyTo(PvpBattleAction::mora(1));
    tapOn("mora2");
    tapOn("mora3");
    wait(10);
    EXPECT_EQ(rival.pushes<MoraResultNotify>().at(0)->firstPlayerId, me().id);
    EXPECT_TRUE(Scenes::inBattle());
}

TEST_F(Pvp, ATournamentBattleThatOvertakesTheAnswerOfTheQueueIsEntered) {
    openTournament();
    comeToRest();
    // The answer to the queue is held back for a second, so the pushed battle comes first. When
    // the answer arrives at last, it must not open the waiting room over the battle.
    server.gateway.delay(Ms(1000), "/pvpmatch/joinQueue");
    tapOn("btn_fight");
    const auto match = make<MonsterMatchNotify>();
    match->battle = smallBattle<PvpBattleDto>();
    server.gateway.push(match);
    comeToRest();
    EXPECT_TRUE(Scenes::inBattle());
    EXPECT_FALSE(openedWindow<PvpArenaWaitWin>());
}

TEST_F(Pvp, WhoIsLeftInTheHandGameWaitsOnAndMayLeave) {
    {
        // The rival lives only in this block; at its end he is gone, while the veteran is still in
        // the hand game.
        OtherPlayer rival(server.gateway, "rival");
        meet(rival);
    }
    comeToRest();
    EXPECT_FALSE(openedWindow<MorraWin>());
    // The first seat showed the rival while both were there; now it is the veteran's own.
    EXPECT_EQ(wordsIn("playerName1"), me().nickname);
    tapAndWait("leaveBtn");
    tapAndWait("button0");
    EXPECT_EQ(timesAsked("/pvpqualifying/leaveQueue"), 1);
    EXPECT_FALSE(openedWindow<PvpArenaWaitWin>());
}

TEST_F(Pvp, ASearchInVainGoesOnInTheSameRoom) {
    hub(PkMode::ranked);
    tapAndWait("btn_rank");
    // The window is kept from before the time-out, so that the last check proves it is the same
    // room and not a new one.
    const auto room = openedWindow<PvpArenaWaitWin>();
    push("RandomBattleTimeoutNotify {}");
    tapAndWait("~继续匹配");
    EXPECT_EQ(timesAsked("/pvpqualifying/joinQueue"), 2);
    EXPECT_TRUE(room->shown());
}

TEST_F(Pvp, AnAcceptedInvitationOpensARoomForFriendsUnlessItIsRefused) {
    openPkInvitations();
    comeToRest();
    server.gateway.refuse("/pvpqualifying/handleInviteBattle");
    tapAndWait("夜行客/btn_invite");
    EXPECT_FALSE(openedWindow<PvpArenaWaitWin>());
    // A refused acceptance uses up nothing: both invitations are still listed, and the same one
    // can be accepted on the second try.
    EXPECT_EQ(TitleMatchData::InviteList().size(), 2u);

    openPkInvitations();
    comeToRest();
    tapAndWait("夜行客/btn_invite");
    EXPECT_EQ(TitleMatchData::InviteList().size(), 1u);
    tapAndWait("10097/btn_invite");
    tapAndWait("10095/青丘/btn_invite");
    EXPECT_TRUE(search::first("青丘/lbl_send"));
    push(R"(RefuseInviteBattleNotify {"refuser": "青丘"})");
    wait(0.1);
    EXPECT_TRUE(search::first("青丘/lbl_send"));
    wait(3.5);
    EXPECT_FALSE(openedWindow<PkFriendInviteWin>());
    EXPECT_THAT(wordsIn("playerLeve2"), HasSubstr("Lv."));
}

TEST_F(Pvp, WhoHasGivenUpAWaitingRoomDoesNotSitInItUnseen) {
    openPkInvitations();
    comeToRest();
    server.gateway.delay(Ms(12000), "/pvpqualifying/handleInviteBattle");
    tapAndWait("夜行客/btn_invite");
    EXPECT_FALSE(openedWindow<PvpArenaWaitWin>());
    wait(5);
    EXPECT_EQ(TitleMatchData::InviteList().size(), 1);
    // The answer comes 12 seconds late, when the player no longer waits for it. The invitation is
    // used up by then, but the server must not keep him in a room he doesn't see.
    EXPECT_FALSE(practice::Room::of(*server.gateway.realm().signedInAs("veteran")));
}

} // namespace
} // namespace zizod
