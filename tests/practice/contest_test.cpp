/*
 * Stakes diamonds on contests with a ticket and on bets between two players, and follows the
 * balance through every way in and out. The fixture logs in the veteran, remembers his diamonds
 * and reports later balances as a difference to them. Other accounts join through OtherPlayer,
 * usually after ennoble has given them level, VIP rank and a known purse. Draws, matches and
 * payments depend on the clock, so the tests move it with skip and then look at duels, pushes,
 * mail and diamonds. The last two restart a gateway on the same storage.
 */
#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/contest_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "connector/actions/pvp_qualifying_action.h"
#include "platform/temporary_storage.h"
#include "practice/battle/duel.h"
#include "practice/realm_fixture.h"
#include "rules/massage_data.h"

namespace zizod {
namespace {

using namespace practice;

// Five places separated by commas, the last two empty.
constexpr auto TEAM = "11011,11021,11031,,";
constexpr int FOR_50_DIAMONDS = ContestRoomDto::TicketType_DFI_50;

struct PracticeStakes : RealmFixture {
    Visit& me() { return visitOf("veteran"); }
    // Negative while a ticket or stake is paid and not returned: after one ticket of 50 it is -50.
    int gained() { return me().owned(DIAMONDS) - diamondsAtFirst; }
    // Betting asks for a VIP rank besides the level, so she borrows the veteran's. Her 1000
    // diamonds are a round number from which later balances can be read directly.
    void ennoble(OtherPlayer& other) {
        gateway.run([&](Realm&) {
            other.visit().player().grade = 40;
            other.visit().player().point = 1000;
            other.visit().player().vipDto = me().player().vipDto;
        });
    }
    // Moves the clock second by second, so that it stops close to the start of the duel. After 200
    // seconds it returns without one, and the caller has to notice that itself.
    void awaitDuel() {
        for (int second = 0; second < 200 && !(Duel::of(me()) && Duel::of(me())->isRunning()); ++second) skip(1s);
    }
    void letOpponentGiveUp() {
        awaitDuel();
        gateway.run([&](Realm& realm) {
            const Ref<Duel> duel = Duel::of(me());
            // The state is told from one side, and that need not be ours. Comparing ids finds the
            // opponent in either case.
            const auto state = duel->state();
            duel->leave(realm.player((state->myMember->id == me().id() ? state->antiMember : state->myMember)->id));
        });
    }

    // The comma logs in first. Without that there would be no visit whose diamonds could be read.
    const int diamondsAtFirst = (login(), me().owned(DIAMONDS));
};

TEST_F(PracticeStakes, WhatIsRefusedCostsNothing) {
    // No hero, the same hero twice, the id 99999, and six places instead of five.
    for (const char* team : {"", "11011,11011", "99999", "11011,,,,,11021"}) {
        EXPECT_NE(errorOf(ContestAction::joinContest(FOR_50_DIAMONDS, team)), 0) << team;
        EXPECT_NE(errorOf(BetPvpAction::createRoom(50, team)), 0) << team;
    }
    EXPECT_NE(errorOf(ContestAction::joinContest(9, TEAM)), 0);
    EXPECT_NE(errorOf(BetPvpAction::createRoom(-50, TEAM)), 0);
    // After 56 minutes the contest takes no more entries, and the late request mustn't cost a
    // ticket either.
    skip(56min);
    EXPECT_EQ(errorOf(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM)), Errors::CONTEST_MATCH_HAS_FINISH);
    EXPECT_EQ(gained(), 0);
}

TEST_F(PracticeStakes, ATicketIsPaidOnceAndComesBackOnlyBeforeTheDraw) {
    // Joining a second time is answered but not charged, and leaving a second time pays nothing
    // back. The balance goes to -50 and returns to exactly 0.
    for (int twice = 0; twice < 2; ++twice) replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM));
    EXPECT_EQ(gained(), -50);
    for (int twice = 0; twice < 2; ++twice) EXPECT_FALSE(replyTo(ContestAction::exitRoom())->enter);
    EXPECT_EQ(gained(), 0);

    replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM));
    // After six seconds leaving is refused. Resigning is still possible, but the ticket stays paid
    // and no duel follows.
    skip(6s);
    EXPECT_NE(errorOf(ContestAction::exitRoom()), 0);
    replyTo(ContestAction::resign());
    skip(1min);
    EXPECT_FALSE(Duel::of(me()));
    EXPECT_EQ(gained(), -50);
}

TEST_F(PracticeStakes, AChampionIsPaidOnceInHisRoomOrElseByMail) {
    for (const bool returns : {true, false}) {
        const auto letters = me().account().mails.size();
        const int before = gained();
        replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM));
        // Three matches won in a row make him champion.
        for (int match = 0; match < 3; ++match) letOpponentGiveUp();
        // Going in at once, he gets the prize in the room: 380 - 50 = 330. Staying away for three
        // minutes, he finds one letter with the 380 attached, and the balance itself stays at -50.
        if (!returns) skip(3min);
        EXPECT_EQ(replyTo(ContestAction::enterRoom())->champion->winPlayerId, me().id());
        replyTo(ContestAction::exitRoom());
        skip(3min);
        EXPECT_EQ(gained() - before, returns ? 380 - 50 : -50);
        // The bool counts as 0 or 1, so one more letter is expected exactly when he stayed away.
        EXPECT_EQ(me().account().mails.size(), letters + !returns);
    }
    EXPECT_EQ(me().account().mails.front()->attachments.at(0)->count, 380);
}

TEST_F(PracticeStakes, AccountsShareAContestWhichGoesOnWithoutThem) {
    OtherPlayer ann(gateway, "ann");
    ennoble(ann);
    replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM));
    EXPECT_EQ(ann.replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM))->eighth.at(0)->player1Id, me().id());
    ann.exchange(ContestAction::changeHero("11021"));
    skip(31s);
    ann.exchange(ContestAction::resign());
    awaitDuel();
    EXPECT_EQ(errorOf(ContestAction::resign()), Errors::CONTEST_CAN_NOT_RESIGN);
    // Collecting starts before he enters the room, since the notice is pushed as a result of that
    // request.
    const auto starts = collect<BattleStartNotify>();
    replyTo(ContestAction::enterRoom());
    settle();
    EXPECT_EQ(starts->size(), 1u) << "a latecomer is told of his match again";

    const auto rooms = collect<ContestRoomDto>();
    exchange(PvpBattleAction::exitBattle());
    skip(1min);
    EXPECT_EQ(rooms->back()->roomState, ContestRoomDto::RoomState_Over);
    // Both accounts are out by now, yet the contest has been played to its end and somebody else
    // has won it. "0" would mean that there is no champion.
    EXPECT_THAT(rooms->back()->champion->winPlayerId, testing::Not(testing::AnyOf("0", me().id(), ann.visit().id())));
    for (const auto& room : *rooms) EXPECT_EQ(room->countDown, 0) << "who is out isn't called";
}

TEST_F(PracticeStakes, AStakeComesBackOnEveryWayOutBeforeTheBattle) {
    // Leaving is tried right away and again after six seconds. The room is asked for twice each
    // time, but the stake is taken once.
    for (const Ms waited : {0s, 6s}) {
        for (int twice = 0; twice < 2; ++twice) replyTo(BetPvpAction::createRoom(100, TEAM));
        skip(waited);
        EXPECT_EQ(gained(), -100);
        exchange(PvpBattleAction::exitRoom());
        EXPECT_EQ(gained(), 0);
    }
    {
        OtherPlayer ann(gateway, "ann");
        ennoble(ann);
        const int roomId = ann.replyTo(BetPvpAction::createRoom(100, TEAM))->roomId;
        EXPECT_EQ(errorOf(BetPvpAction::joinRoom(roomId, TEAM)), 0);
        EXPECT_EQ(gained(), -100);
    }
    skip(1s);
    EXPECT_EQ(gained(), 0);
    EXPECT_EQ(visitOf("ann").owned(DIAMONDS), 1000);
}

TEST_F(PracticeStakes, AStakeThatComesBackIntoAFullPurseMakesNoDebt) {
    replyTo(BetPvpAction::createRoom(100, TEAM));
    // The purse is filled after the stake was taken. Adding 100 to INT32_MAX in 32 bits would wrap
    // around to -2147483549, so the sum has to stop at the limit.
    me().give(DIAMONDS, INT32_MAX);
    exchange(PvpBattleAction::exitRoom());
    EXPECT_EQ(me().owned(DIAMONDS), INT32_MAX);
}

TEST_F(PracticeStakes, EqualOffersMeetAndTheWinnerTakesBothLessTheFee) {
    OtherPlayer ann(gateway, "ann");
    ennoble(ann);
    ann.exchange(BetPvpAction::createRoom(100, TEAM));
    // He doesn't join her room by number. An offer of the same stake is enough to bring them
    // together.
    replyTo(BetPvpAction::createRoom(100, TEAM));
    letOpponentGiveUp();
    ann.exchange(PvpBattleAction::exitRoom());
    // The winner receives 190 of the 200 staked, which is 90 more than he had. The loser is down
    // by her full 100.
    EXPECT_EQ(gained(), 90);
    EXPECT_EQ(ann.visit().owned(DIAMONDS), 900);
}

TEST_F(PracticeStakes, ABetThatAContestsMatchEndsHasNoWinner) {
    OtherPlayer ann(gateway, "ann");
    ennoble(ann);
    replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM));
    ann.exchange(BetPvpAction::createRoom(100, TEAM));
    replyTo(BetPvpAction::createRoom(100, TEAM));
    ann.exchange(PvpBattleAction::mora(1));
    replyTo(PvpBattleAction::mora(2));
    // Holding the reference keeps the old duel alive, so a later one can't take its address and be
    // mistaken for it.
    const Ref<Duel> bet = Duel::of(me());
    ASSERT_TRUE(bet);
    // The ticket of 50 and the stake of 100. When the contest's match takes him out of the bet,
    // the 100 return to both players and only the ticket remains paid.
    EXPECT_EQ(gained(), -150);
    skip(45s);
    EXPECT_NE(Duel::of(me()), bet);
    EXPECT_EQ(gained(), -50);
    EXPECT_EQ(ann.visit().owned(DIAMONDS), 1000);
    EXPECT_EQ(as<BetPvp2RewardResult>(ann.pushes<BattleMemberExitNotify>().at(0)->rewardResult)->winPoint, 0);
}

TEST_F(PracticeStakes, AStakeWaitsForAFriendWhoIsInvited) {
    OtherPlayer ann(gateway, "ann");
    ennoble(ann);
    gateway.command("for veteran befriend ann");
    const int roomId = replyTo(BetPvpAction::createRoom(100, TEAM))->roomId;
    // The pauses add up to 85 seconds, with an invitation sent after 25 and another after 40. The
    // seat must still be free when ann finally comes.
    skip(25s);
    replyTo(PvpQualifyingAction::sendInviteDto());
    skip(15s);
    replyTo(BetPvpAction::inviteToFriend(ann.visit().id()));
    skip(45s);
    EXPECT_FALSE(as<ErrorResponse>(ann.exchange(BetPvpAction::joinRoom(roomId, TEAM)))) << "the seat is free";
}

TEST_F(PracticeStakes, TheHostHearsAtOnceThatAFriendMayNotBetYet) {
    OtherPlayer ann(gateway, "ann");
    // She gets the level but not the VIP rank, so that the missing rank is the one reason for the
    // refusal.
    gateway.run([&](Realm&) { ann.visit().player().grade = 40; });
    gateway.command("for veteran befriend ann");
    replyTo(BetPvpAction::createRoom(100, TEAM));
    EXPECT_EQ(errorOf(BetPvpAction::inviteToFriend(ann.visit().id())), Errors::VIP_LEVEL_LOW);
    EXPECT_TRUE(ann.pushes<InviteBattleNotify>().empty());
}

TEST_F(PracticeStakes, TheBetsThatPeopleOfferInTheChatCanBeTaken) {
    int offers = 0;
    for (const auto& talk : replyTo(PlayerAction::getChatCache())->itemsOf<ChannelTalk>()) {
        const auto line = MassageData::read(*talk);
        if (line->linkEvent() != ChatLink::BET_PK_FRIEND_INVITE) continue;
        ++offers;
        const int before = gained();
        const auto rooms = collect<BattleRoomNotify>();
        EXPECT_EQ(errorOf(BetPvpAction::joinRoom(line->data["roomId"].whole(), TEAM)), 0);
        EXPECT_EQ(before - gained(), line->data["betValue"].whole());
        settle();
        ASSERT_FALSE(rooms->empty());
        // Seen by the one who joins, the person who made the offer is the second player.
        EXPECT_EQ(rooms->back()->room->roomPlayer2->playerId, talk->sayerId);
        exchange(PvpBattleAction::exitRoom());
    }
    // Without this the test would pass even if the chat held no offer at all.
    EXPECT_GT(offers, 0);

    const auto invitation = replyTo(PvpQualifyingAction::accpetInviteDto())->itemsOf<InviteBattleNotify>().at(1);
    const int before = gained();
    EXPECT_EQ(errorOf(BetPvpAction::joinRoom(invitation->roomId, TEAM)), 0);
    EXPECT_EQ(before - gained(), invitation->bet);
}

TEST_F(PracticeStakes, ALinkToABetNamesWhatItWillTake) {
    OtherPlayer ann(gateway, "ann");
    ennoble(ann);
    const auto heard = collect<ChannelTalk>();
    const auto say = [&](int roomId) {
        const MassageParts link{{"点击加入", ChatLink::BET_PK_FRIEND_INVITE}};
        // The link claims a stake of 50 for a room of 1000. Listeners must receive the room's real
        // stake, and once the room is closed the same message is refused.
        const auto to = Value::map({{"roomId", roomId}, {"betValue", 50}});
        return ann.exchange(PlayerAction::talkToChannel(1, zMsg(ann.visit().player(), link, to)));
    };
    const int roomId = ann.replyTo(BetPvpAction::createRoom(1000, TEAM))->roomId;
    EXPECT_FALSE(as<ErrorResponse>(say(roomId)));
    settle();
    EXPECT_EQ(MassageData::read(*heard->back())->data["betValue"].whole(), 1000);
    ann.exchange(PvpBattleAction::exitRoom());
    EXPECT_TRUE(as<ErrorResponse>(say(roomId)));
}

TEST(PracticeStakesOnDisk, NoRoomGetsANumberThatAnOldLinkMayName) {
    const TemporaryStorage disk;
    int highest = 0;
    // The numbers found in the world's data are taken as used, so the first new room has to lie
    // above the highest of them.
    for (const auto& [stake, rooms] : World::get()["arenas"]["duels"].members())
        for (const Value& room : rooms.items()) highest = std::max(highest, int(room["roomId"].whole()));
    for (int twice = 0; twice < 2; ++twice) {
        GatewayFixture run({.accounts = disk.path()});
        run.login();
        const int given = run.replyTo(BetPvpAction::createRoom(1000, TEAM))->roomId;
        // exchange hands back the old highest number and stores the new one. The second run is
        // thus measured against the room of the first, across a restart on the same storage.
        EXPECT_GT(given, std::exchange(highest, given));
    }
}

TEST(PracticeStakesOnDisk, AStoppedGatewayPaysBackOnce) {
    const TemporaryStorage disk;
    std::set<int> balances;
    // The first run ends with 150 diamonds still staked. The second login must show them returned
    // and the third must not show them returned again, so all three balances are equal and the set
    // holds one value.
    for (const bool first : {true, false, false}) {
        GatewayFixture run({.accounts = disk.path()});
        balances.insert(run.login()->point);
        if (!first) continue;
        run.replyTo(ContestAction::joinContest(FOR_50_DIAMONDS, TEAM));
        run.replyTo(BetPvpAction::createRoom(100, TEAM));
    }
    EXPECT_EQ(balances.size(), 1u);
}

} // namespace
} // namespace zizod
