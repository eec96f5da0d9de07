/*
 * Plays duels, the tournament and friends' battles through the requests a client sends, with the
 * veteran logged in at a gateway inside the test. Requests and console commands set a scene, skips
 * carry the clock over waits and deadlines, and collected pushes or a fresh reply show the
 * outcome. A collector has to be in place before the event it is meant to catch.
 */
#include "practice/realm_fixture.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "connector/actions/pvp_match_action.h"
#include "connector/actions/pvp_qualifying_action.h"

namespace zizod::practice {
namespace {

using Ranked = PvpQualifyingAction;

struct PvpRealm : RealmFixture {
    PvpRealm() { login(); }

    Visit& veteran() { return visitOf("veteran"); }
    int letters(const std::string& subject) {
        return std::ranges::count(veteran().account().mails, subject, [](auto& mail) { return mail->subject; });
    }
    /// The two are in the hand game; the other then gives the battle up.
    void beat(OtherPlayer& other) {
        // Both have to choose before the battle begins, which the refused leaveQueue then proves.
        // The ASSERT ends only this helper, not the test that called it.
        other.replyTo(PvpBattleAction::mora(2));
        replyTo(PvpBattleAction::mora(1));
        EXPECT_EQ(errorOf(Ranked::leaveQueue()), Errors::HAS_IN_BATTLE);
        ASSERT_TRUE(other.replyTo(PvpBattleAction::exitBattle()));
        settle();
    }
    void loseTournamentBattle() {
        replyTo(PvpMatchAction::joinQueue());
        skip(5s);
        replyTo(PveBattleAction::exitBattle());
    }
};

struct PvpRealmOfTwo : PvpRealm {
    PvpRealmOfTwo() { rival.visit().player().grade = 40; }

    // As a member of the derived struct he is destroyed before the gateway, which his destructor
    // still needs.
    OtherPlayer rival{gateway, "rival"};
};

// Leaving has to cancel the wait, so a minute passes without a room. Two joins in a row then bring
// a single change, with a person in the second seat.
TEST_F(PvpRealm, APersonFillsInUnlessThePlayerHasLeft) {
    const auto changes = collect<BattleRoomNotify>();
    replyTo(Ranked::joinQueue());
    replyTo(Ranked::leaveQueue());
    skip(60s);
    EXPECT_TRUE(changes->empty());

    replyTo(Ranked::joinQueue());
    replyTo(Ranked::joinQueue());
    skip(5s);
    ASSERT_EQ(changes->size(), 1u);
    EXPECT_TRUE(gateway.realm().player(changes->at(0)->room->roomPlayer2->playerId).isPerson());
}

TEST_F(PvpRealmOfTwo, AccountsMeetFirstAndAWinPromotes) {
    const auto exits = collect<BattleMemberExitNotify>();
    gateway.command("for veteran ranked 50");
    replyTo(Ranked::joinQueue());
    // A person took the seat within 5 seconds in the test above. Here, with a second account
    // logged in, 20 seconds pass without one, and the rival still finds the veteran waiting.
    skip(20s);
    rival.replyTo(Ranked::joinQueue());
    beat(rival);
    EXPECT_EQ(as<PvpQualifyingRewardResult>(exits->at(0)->rewardResult)->surpass_dan, 2);
    const auto standing = replyTo(Ranked::pvpQualifyingDto());
    // The win adds 20 to the 50, and 70 is enough for the division with id 2, which lasts until
    // 120.
    EXPECT_EQ(std::tuple(standing->score, standing->id, standing->nextLevelScore), std::tuple(70, 2, 120));
    EXPECT_EQ(rival.replyTo(Ranked::pvpQualifyingDto())->score, 0);
}

TEST_F(PvpRealmOfTwo, ADefeatCostsNoMorePointsThanThereAre) {
    const auto exits = collect<BattleMemberExitNotify>();
    gateway.command("ranked 5");
    replyTo(Ranked::joinQueue());
    rival.replyTo(Ranked::joinQueue());
    rival.replyTo(PvpBattleAction::mora(2));
    replyTo(PvpBattleAction::mora(1));
    // Neither side moves, and the veteran is the first to be put out. He loses the 5 points he has
    // and stays at 0.
    skip(5min);
    ASSERT_EQ(exits->at(0)->exitPlayerId, veteran().id());
    EXPECT_EQ(as<PvpQualifyingRewardResult>(exits->at(0)->rewardResult)->lost_score, 5);
    EXPECT_EQ(replyTo(Ranked::pvpQualifyingDto())->score, 0);
}

TEST_F(PvpRealm, TheWeeksBestAreListedPaidAndBeginAnew) {
    EXPECT_EQ(replyTo(Ranked::leaderBoardDto())->myRank, 0);
    gateway.command("ranked 2110");
    EXPECT_EQ(replyTo(Ranked::leaderBoardDto())->myRank, 2);
    const int seasons = letters("排位赛每周奖励"), divisions = letters("段位每日奖励");
    // Each day is settled before the next. Four of the new days still pay for the old standing;
    // the fifth begins a new week, which brings the weekly letter and takes the score back to 0.
    for (int day = 0; day < 5; ++day) skip(24h);
    EXPECT_EQ(letters("段位每日奖励") - divisions, 4) << "from Wednesday to Saturday";
    EXPECT_EQ(letters("排位赛每周奖励") - seasons, 1);
    EXPECT_EQ(letters("请收下这件衣服"), 1);
    EXPECT_EQ(replyTo(Ranked::pvpQualifyingDto())->score, 0);
}

TEST_F(PvpRealm, TournamentLivesAreLostAndBoughtWithinLimits) {
    EXPECT_EQ(errorOf(PvpMatchAction::buyLife()), Errors::PVP_MATCH_FULL_LIFE);
    // Four defeats use up all lives, and three can be bought back for 150 diamonds together. The
    // diamonds are compared after the refused fourth purchase, so that one must cost nothing.
    for (int life = 0; life < 4; ++life) loseTournamentBattle();
    EXPECT_EQ(errorOf(PvpMatchAction::joinQueue()), Errors::PVP_MATCH_EMPTY_LIFE);
    const int diamonds = veteran().owned(DIAMONDS);
    for (int life = 0; life < 3; ++life) replyTo(PvpMatchAction::buyLife());
    EXPECT_EQ(errorOf(PvpMatchAction::buyLife()), Errors::PVP_MATCH_MAX_BUY_LIFE);
    EXPECT_EQ(veteran().owned(DIAMONDS), diamonds - 150);
}

TEST_F(PvpRealm, TheTournamentsEndEmptiesTheQueueAndSendsEachPresentOnce) {
    const auto changes = collect<BattleRoomNotify>();
    const int before = letters("锦标赛奖励");
    loseTournamentBattle();
    // The queue is joined 3 seconds before the end, so after 10 more the end is 7 seconds past.
    // The further hour contains another end, which must send no second letter, as the player
    // fought no battle in that period.
    skip(std::chrono::seconds(gateway.realm().period().secondsLeft - 3));
    replyTo(PvpMatchAction::joinQueue());
    skip(10s);
    EXPECT_EQ(changes->at(0)->type, BattleRoomNotify::NotifyType_OVER);
    EXPECT_EQ(errorOf(PvpMatchAction::joinQueue()), Errors::PVP_MATCH_NOT_PROCESS);
    skip(1h);
    EXPECT_EQ(letters("锦标赛奖励") - before, 1);
}

TEST_F(PvpRealmOfTwo, InvitationsGoToFriendsAndEndWithTheirRoom) {
    const auto refusals = collect<RefuseInviteBattleNotify>();
    const auto invite = Ranked::sendInvite(rival.visit().id());
    const auto answer = [&](bool accept) { return rival.replyTo(Ranked::handleInviteBattle(veteran().id(), accept)); };
    replyTo(Ranked::inWaitingFriendRoom());
    EXPECT_EQ(errorOf(invite), Errors::FRIENDID_NOT_EXIST);
    gateway.command("for veteran befriend rival");

    replyTo(invite);
    EXPECT_EQ(errorOf(invite), Errors::INVITE_BATTLE_HAS_SEND);
    answer(false);
    replyTo(invite);
    EXPECT_EQ(refusals->at(0)->refuser, "rival");

    replyTo(Ranked::outWaitingFriendRoom());
    EXPECT_EQ(rival.pushes<DeleteInviteBattleNotify>().size(), 1u);
    EXPECT_FALSE(answer(true));

    replyTo(Ranked::inWaitingFriendRoom());
    replyTo(invite);
    // After 61 seconds the invitation has lapsed: it can't be accepted, though declining still
    // succeeds, and a new one may follow.
    skip(61s);
    EXPECT_FALSE(answer(true));
    EXPECT_TRUE(answer(false)) << "nothing is left to decline";
    replyTo(invite);
    EXPECT_TRUE(answer(true));
    beat(rival);
    EXPECT_EQ(replyTo(Ranked::pvpQualifyingDto())->score, 0) << "nothing is at stake";
}

TEST_F(PvpRealmOfTwo, WhoHasInvitedThePlayerComesAlsoAfterAFriendHasLeft) {
    const auto invitations = collect<InviteBattleNotify>();
    const auto changes = collect<BattleRoomNotify>();
    gateway.command("for veteran befriend rival");
    gateway.command("for veteran invite");
    settle();
    const std::string host = invitations->at(0)->sender->id;
    replyTo(Ranked::handleInviteBattle(host, true));
    replyTo(Ranked::sendInvite(rival.visit().id()));
    rival.replyTo(Ranked::handleInviteBattle(veteran().id(), true));
    rival.replyTo(Ranked::outWaitingFriendRoom());
    // The rival's departure frees the seat. The host whose invitation was accepted earlier is
    // remembered and takes it within two minutes.
    skip(2min);
    EXPECT_EQ(changes->back()->type, BattleRoomNotify::NotifyType_Join);
    EXPECT_EQ(changes->back()->room->roomPlayer2->playerId, host);
}

} // namespace
} // namespace zizod::practice
