// The fights beside the map: activity instances, the world boss, the expedition and team battles.
#include "connector/actions/expedition_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pet_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/team_battle_action.h"
#include "platform/temporary_storage.h"
#include "practice/realm_fixture.h"

namespace zizod {
namespace {

using namespace std::chrono_literals;
using practice::Errors;
using Pve = PveBattleAction;

// TREASURY and MONKEY are asked for as party instances and BOSS as the world boss; each kind has
// its own way in, and enterPartyInstance() does not know BOSS. DRAGON picks the team battle for
// which a room is made.
constexpr int TREASURY = 1003, MONKEY = 1001, BOSS = 2000, DRAGON = 7001;

// A test body begins with veteran connected and logged in, so veteran() can be used from its first
// line.
struct Fights : RealmFixture {
    Fights() { login(); }

    practice::Visit& veteran() { return visitOf("veteran"); }

    // Asks the gateway anew at each call, so what comes back is the state after the last fight or
    // skip of the clock. The id must be in the list, because the result of the search is
    // dereferenced at once.
    Ref<PartyInstanceDto> entry(int id) {
        const auto all = replyTo(PartyAction::partyInstance())->itemsOf<PartyInstanceDto>();
        return *std::ranges::find(all, id, &PartyInstanceDto::id);
    }

    /// Gives his heroes the strength to win, or to lose, whatever the cards are.
    void arm(int attack, int life) {
        // Writes straight into the gateway's account, and to all heroes of it, so it does not
        // matter which of them stand in the team.
        for (const auto& hero : veteran().account().pets) hero->attack = attack, hero->hp = life, hero->backHp = 0;
    }

    // The returned battle is the answer to the start, so its life values are those before the
    // first blow. Pve::skip() then brings the fight to its end, and only after that do its results
    // count.
    template<class Start> auto fight(const Request<Start>& start) {
        const auto battle = replyTo(start);
        replyTo(Pve::skip());
        return battle;
    }

    // Keeps the order of the mailbox. The tests read at(0) as the letter that came last.
    std::vector<Ref<MailDto>> letters(const std::string& subject) {
        std::vector<Ref<MailDto>> found;
        for (const auto& mail : veteran().account().mails)
            if (mail->subject == subject) found.push_back(mail);
        return found;
    }
};

TEST_F(Fights, AWonDifficultyOpensTheNextAndItsSweepAndAttemptsAreCountedByTheDay) {
    arm(1'000'000, 1'000'000);
    const int stamina = veteran().player().strength;
    // Nothing is won yet: difficulty 5 is closed, and 4 may be entered but not swept.
    EXPECT_EQ(errorOf(Pve::enterPartyInstance(TREASURY, 5)), Errors::PARTY_DIFFCULT_NOT_OPEN);
    EXPECT_EQ(errorOf(Pve::clearPartyInstance(TREASURY, 4)), Errors::PARTY_DIFFCULT_NOT_CLEAR);
    EXPECT_EQ(errorOf(Pve::enterPartyInstance(BOSS, 1)), Errors::PARTY_INSTANCE_NON_EXIST);

    replyTo(Pve::enterPartyInstance(TREASURY, 4)); // Its answer is missed.
    // Entering again must work while the first battle is still open, or a lost answer would cost
    // the player his attempt.
    fight(Pve::enterPartyInstance(TREASURY, 4));
    EXPECT_EQ(entry(TREASURY)->openGroupId, 4);
    const int gold = veteran().player().money;
    // Gold was read after the fight, so the difference of 50'000 is the sweep's pay alone.
    replyTo(Pve::clearPartyInstance(TREASURY, 4));
    EXPECT_EQ(veteran().player().money, gold + 50'000);
    // Two entries, one of them never finished, and a sweep cost 20 together. A second charge for
    // the missed answer would show here.
    EXPECT_EQ(veteran().player().strength, stamina - 20);
    // The win and the sweep have used up the day's two attempts.
    EXPECT_EQ(errorOf(Pve::clearPartyInstance(TREASURY, 4)), Errors::PARTY_TODAY_MAX_TIMES);

    const int diamonds = veteran().player().point;
    EXPECT_NE(errorOf(PartyAction::partyInstanceDeplete(TREASURY, practice::GOLD)), 0);
    // Each attempt bought is spent on a sweep at once, and the first refusal ends the loop. The
    // diamonds then tell how many purchases went through: three at 40 each, 120 in all.
    while (errorOf(PartyAction::partyInstanceDeplete(TREASURY, practice::DIAMONDS)) == 0)
        replyTo(Pve::clearPartyInstance(TREASURY, 1));
    EXPECT_EQ(veteran().player().point, diamonds - 3 * 40);
    EXPECT_EQ(entry(TREASURY)->depletePoint, 0);

    // A new day gives back the two attempts, while the opened difficulty stays.
    skip(24h);
    EXPECT_EQ(entry(TREASURY)->count, 2);
    EXPECT_EQ(entry(TREASURY)->openGroupId, 4);
}

TEST_F(Fights, AnInstanceSellsItsOwnBlessingOnceADay) {
    const int diamonds = veteran().player().point;
    // This instance sells protect() and refuses inspire(). The price of 20 is taken once although
    // protect() is asked for twice, and a day later the blessing is gone and can be seen to be
    // gone in the entry.
    EXPECT_EQ(errorOf(PartyAction::inspire(MONKEY)), Errors::PARTY_INSTANCE_INSPIRE);
    EXPECT_EQ(errorOf(PartyAction::protect(MONKEY)), 0);
    EXPECT_EQ(errorOf(PartyAction::protect(MONKEY)), Errors::PARTY_INSTANCE_PROTECT);
    EXPECT_EQ(veteran().player().point, diamonds - 20);
    EXPECT_TRUE(entry(MONKEY)->protect);
    skip(24h);
    EXPECT_FALSE(entry(MONKEY)->protect);
}

TEST_F(Fights, TheWorldBossHasOneLifeForAllAndPaysByRankWhenItDies) {
    const auto deaths = collect<WorldBossDieNotify>();
    // His own fight comes first, at the boss's full life, so that full and dealt are the numbers
    // for the sum below.
    const int full = fight(Pve::enterWorldBossInstance(BOSS))->antiMember->currentHp;
    const int dealt = replyTo(PartyAction::getWorldBossRank())->selfRank->damage;
    ASSERT_GT(dealt, 0);

    skip(25min);
    OtherPlayer ann(gateway, "ann");
    // OtherPlayer gives an empty reference when the request is refused, so this means that she is
    // turned away until her grade is raised.
    EXPECT_FALSE(ann.replyTo(Pve::enterWorldBossInstance(BOSS)));
    ann.visit().player().grade = 25;
    // The boss also loses life with time, half of it in 25 minutes, and the damage of all players
    // comes on top. With a full life of 1'000'000 and 3'000 dealt, she should meet 497'000, give
    // or take 1'000.
    EXPECT_NEAR(ann.replyTo(Pve::enterWorldBossInstance(BOSS))->antiMember->currentHp, full / 2 - dealt, full / 1000);
    const auto ranks = replyTo(PartyAction::getWorldBossRank());
    EXPECT_EQ(ranks->topRank.size(), 20u);
    // The list ends at 20 places, so a player behind them learns his place from selfRank only.
    EXPECT_GT(ranks->selfRank->rank, 20);

    const size_t before = letters("首领讨伐战利品").size();
    // 51 minutes have passed now, and the boss has died of time alone, without a last blow from
    // anyone.
    skip(26min);
    EXPECT_EQ(deaths->size(), 1u);
    EXPECT_EQ(entry(BOSS)->flag, 1);
    EXPECT_EQ(errorOf(Pve::enterWorldBossInstance(BOSS)), Errors::WORLD_BOSS_CLOSE);
    skip(5min);
    EXPECT_EQ(entry(BOSS)->flag, 3);
    // At 56 minutes there are 240 seconds left, so the next boss comes when the hour is full.
    EXPECT_NEAR(entry(BOSS)->countDown, 240, 2);
    EXPECT_EQ(letters("首领讨伐战利品").size(), before + 1);

    skip(4min);
    // This time he kills the boss in one fight: the flag turns to 1 and the letter is there
    // without any skip of the clock.
    arm(20'000'000, 1'000'000);
    fight(Pve::enterWorldBossInstance(BOSS));
    EXPECT_EQ(entry(BOSS)->flag, 1);
    EXPECT_EQ(letters("首领讨伐战利品").at(0)->attachments.at(0)->count, 300);
}

TEST_F(Fights, AFightThatOutlastsTheWorldBossCountsForItAndIsPaidOnce) {
    const auto damage = [&] { return replyTo(PartyAction::getWorldBossRank())->selfRank->damage; };
    const size_t before = letters("首领讨伐战利品").size();
    // He enters a minute before the boss's 50 minutes are over, and two minutes later it is dead
    // while his fight is still open. His damage stays 0 until skip() ends the fight; then it is
    // added to the dead boss's ranks, and his letter is written with the place that results. For
    // place 25 the text has to contain 第25名.
    skip(49min);
    replyTo(Pve::enterWorldBossInstance(BOSS));
    skip(2min);
    ASSERT_EQ(entry(BOSS)->flag, 1);
    EXPECT_EQ(damage(), 0);
    replyTo(Pve::skip());
    const auto ranks = replyTo(PartyAction::getWorldBossRank());
    EXPECT_GT(ranks->selfRank->damage, 0);
    ASSERT_EQ(letters("首领讨伐战利品").size(), before + 1);
    EXPECT_THAT(letters("首领讨伐战利品").at(0)->context,
                testing::HasSubstr("第" + std::to_string(ranks->selfRank->rank) + "名"));

    // This time he is in the ranks already when they are paid, and the next boss has come before his second fight ends.
    skip(10min);
    // The clock stands at 61 minutes, with the second boss here. He fights it once, enters again
    // at 109 and ends that fight at 121, when the second boss has died and the third has come.
    fight(Pve::enterWorldBossInstance(BOSS));
    skip(48min);
    replyTo(Pve::enterWorldBossInstance(BOSS));
    skip(12min);
    ASSERT_EQ(entry(BOSS)->flag, 0);
    replyTo(Pve::skip());
    // The late damage must not go to the new boss, and the letter for the second boss, already
    // sent, must not be sent again: two bosses, two letters.
    EXPECT_EQ(damage(), 0);
    EXPECT_EQ(letters("首领讨伐战利品").size(), before + 2);
}

// Works without the Fights fixture, because it needs several gateways one after another on the
// same directory. Each is destroyed by the end of its scope before the next one starts, and disk
// is declared first so that it outlives them.
TEST(WorldBoss, IsRememberedForAFightThatGoesOnAfterARestart) {
    TemporaryStorage disk;
    {
        GatewayFixture server({.accounts = disk.path()});
        OtherPlayer ann(server.gateway, "ann");
        server.gateway.command("set grade 25");
        ASSERT_TRUE(ann.replyTo(Pve::enterWorldBossInstance(BOSS)));
    }
    // Each start brings another boss.
    { GatewayFixture server({.accounts = disk.path()}); }
    GatewayFixture server({.accounts = disk.path()});
    OtherPlayer ann(server.gateway, "ann");
    const size_t before = ann.visit().account().mails.size();
    // Ends the fight begun two starts ago. Its damage belongs to a boss that is no longer there,
    // so the present ranks show 0, yet the letter still arrives, at the front of her mailbox.
    ann.exchange(Pve::skip());
    EXPECT_EQ(ann.replyTo(PartyAction::getWorldBossRank())->selfRank->damage, 0);
    ASSERT_EQ(ann.visit().account().mails.size(), before + 1);
    EXPECT_EQ(ann.visit().account().mails[0]->subject, "首领讨伐战利品");
}

TEST_F(Fights, TheExpeditionGoesInOrderAndBothSidesKeepTheirWounds) {
    // The order of the refusals matters: no fight before the team is locked, and after the lock
    // neither a change of the team nor a rush.
    EXPECT_EQ(errorOf(Pve::enterExpedition(101)), Errors::EXPEDITION_TEAM_UNLOCK);
    EXPECT_EQ(replyTo(ExpeditionAction::lockPetTeam())->isBattle, 0);
    EXPECT_EQ(errorOf(PetAction::fastJoinTeam(1, veteran().account().teams[2])), Errors::EXPEDITION_TEAM_LOCK);
    EXPECT_EQ(errorOf(ExpeditionAction::rush()), Errors::EXPEDITION_CANNOT_RUSH);
    EXPECT_EQ(errorOf(ExpeditionAction::openBox(102)), Errors::PRE_INSTANCE_NOT_PASS);

    // Enough life to win, and an attack small enough that the enemy can strike back. The wounds
    // are looked for when 103 is entered.
    arm(500, 1'000'000);
    // Written past the requests, since fastJoinTeam() is refused while the lock holds.
    veteran().account().teams[1] = veteran().account().pets.back()->uniqueId;
    fight(Pve::enterExpedition(101));
    // The box at 102 counts as a step of the way: until it is opened, 103 stays shut, and it opens
    // only once.
    EXPECT_EQ(errorOf(Pve::enterExpedition(103)), Errors::PRE_INSTANCE_NOT_PASS);
    replyTo(ExpeditionAction::openBox(102));
    EXPECT_EQ(errorOf(ExpeditionAction::openBox(102)), Errors::INSTANCE_HAS_PASS);
    const auto second = replyTo(Pve::enterExpedition(103));
    EXPECT_LT(second->myMember->currentHp, second->myMember->maxHp);
    // Leaves the battle undecided, so 103 can be entered once more and lost.
    replyTo(Pve::exitBattle());

    arm(1, 1);
    fight(Pve::enterExpedition(103));
    // After the defeat the team may not try again; refresh() starts the way over, with the first
    // point unpassed.
    EXPECT_EQ(errorOf(Pve::enterExpedition(103)), Errors::EXPEDITION_TEAM_LOCK);
    const auto anew = replyTo(ExpeditionAction::refresh());
    EXPECT_FALSE(anew->point[0]->pass);
    EXPECT_EQ(anew->refreshCount, 1);
}

TEST_F(Fights, TheVanguardWinsFiveFightsAndItsHeroesStayBehind) {
    const auto run = replyTo(ExpeditionAction::rush());
    EXPECT_EQ(run->petOrItems.size(), 5u);
    // Five fights make ten passed points, because boxes such as 102 lie between the fights.
    EXPECT_EQ(std::ranges::count(run->point, true, &ExpeditionPointDto::pass), 10);
    EXPECT_EQ(errorOf(ExpeditionAction::rush()), Errors::EXPEDITION_RUSHED);
    // The team is not locked after a rush, so it can still be changed. It cannot be locked for the
    // expedition, though, as heroes of the rush are in it.
    replyTo(PetAction::fastJoinTeam(1, veteran().account().teams[2]));
    EXPECT_EQ(errorOf(ExpeditionAction::lockPetTeam()), Errors::EXPEDITION_RUSH_TEAM_CLASH);

    // Both resets of the day make another rush possible. The third is refused, and the next day
    // allows one again.
    for (int resets = 2; resets > 0; --resets) {
        replyTo(ExpeditionAction::refresh());
        replyTo(ExpeditionAction::rush());
    }
    EXPECT_EQ(errorOf(ExpeditionAction::refresh()), Errors::EXPEDITION_REFRESH_QUOTA);
    skip(24h);
    EXPECT_EQ(errorOf(ExpeditionAction::refresh()), 0);
}

TEST_F(Fights, PeopleInATeamMakeRoomForTheInvitedUntilAnAccountHasFought) {
    const std::string room = replyTo(TeamBattleAction::createTeamRoom(DRAGON))->roomId;
    // Joins by the room's id with a grade high enough, and gives 0 for success or else the error
    // code.
    const auto follow = [&](OtherPlayer& player) {
        player.visit().player().grade = 45;
        const auto error = as<ErrorResponse>(player.exchange(TeamBattleAction::joinTargetTeamRoom(room)));
        return error ? error->errorCode : 0;
    };
    // Lets the seconds pass one at a time and then adds up the wins of the seats; an empty seat
    // counts as none. He must still be in the team, or the cast gives nothing to read.
    const auto winsAfter = [&](int seconds) {
        while (seconds-- > 0) skip(1s);
        const auto team = as<HaveTeamDto>(replyTo(TeamBattleAction::dto()));
        int wins = 0;
        for (const auto& one : team->members) wins += one ? one->winCount : 0;
        return wins;
    };
    EXPECT_EQ(winsAfter(30), 2) << "a player alone waits for nobody";
    OtherPlayer ann(gateway, "ann");
    EXPECT_EQ(follow(ann), 0);
    EXPECT_EQ(winsAfter(55), 1) << "the person who is left waits for the accounts";
    OtherPlayer bob(gateway, "bob"), cat(gateway, "cat");
    EXPECT_EQ(follow(bob), 0);
    // Veteran, ann and bob hold the three seats, so there is no account left that could make room.
    EXPECT_EQ(follow(cat), Errors::TEAM_ROOM_IS_FULL);

    bob.exchange(TeamBattleAction::leaveTeamRoom(DRAGON));
    EXPECT_EQ(winsAfter(50), 0);
    // Started but not skipped to its end. One second later a win is counted, and cat is still
    // refused although bob has left.
    replyTo(TeamBattleAction::startBattle());
    EXPECT_EQ(winsAfter(1), 1);
    EXPECT_EQ(follow(cat), Errors::TEAM_ROOM_IS_FULL);
}

TEST_F(Fights, AccountsShareARoomPeopleFillItAndThreeWinnersGetTheLetter) {
    OtherPlayer ann(gateway, "ann");
    EXPECT_FALSE(ann.replyTo(TeamBattleAction::joinTeamRoom(DRAGON)));
    ann.visit().player().grade = 45;
    // Collected before the room exists, so that no join can be missed.
    const auto joins = collect<JoinTeamRoomNotify>();
    const std::string room = replyTo(TeamBattleAction::createTeamRoom(DRAGON))->roomId;
    EXPECT_EQ(errorOf(TeamBattleAction::joinTeamRoom(DRAGON)), Errors::TEAM_ROOM_HAS_EXIST);
    skip(20s);
    // She names no room, and is led into the one that waits instead of getting her own.
    EXPECT_EQ(ann.replyTo(TeamBattleAction::joinTeamRoom(DRAGON))->roomId, room);
    EXPECT_EQ(errorOf(TeamBattleAction::changeMemberIndex(1)), Errors::TEAM_ROOM_INDEX_LOCK);
    EXPECT_EQ(joins->back()->member->member->name, "ann");

    arm(1'000'000, 1'000'000);
    // The team battle adds 15 percent to the attack: 1'000'000 becomes 1'150'000.
    EXPECT_EQ(replyTo(TeamBattleAction::preStartBattle())->itemsOf<TeamBattlePetUnit>().at(0)->attack, 1'150'000);
    const size_t before = letters("三人成军").size();
    // Three wins are his quota. From then on he can neither fight nor leave, and the letter waits
    // for the others.
    for (int wins = 0; wins < 3; ++wins) fight(TeamBattleAction::startBattle());
    EXPECT_EQ(errorOf(TeamBattleAction::startBattle()), Errors::TEAM_BATTLE_QUOTA_USEOUT);
    EXPECT_EQ(errorOf(TeamBattleAction::leaveTeamRoom(DRAGON)), Errors::TEAM_ROOM_HAS_LOCK);
    for (const auto wait : {30s, 30s, 300s}) skip(wait);
    EXPECT_EQ(letters("三人成军").size(), before);

    // She never fights, and a person takes her seat.
    for (const auto wait : {300s, 30s, 30s, 30s}) skip(wait);
    // In these 390 seconds she is put out exactly once, and the letter follows when her successor
    // has won as well.
    EXPECT_EQ(ann.pushes<LeaveTeamRoomNotify>().size(), 1u);
    EXPECT_EQ(letters("三人成军").size(), before + 1);

    skip(24h);
    // The room does not outlive the day: he has no team, and its id leads nowhere.
    EXPECT_TRUE(as<NotHaveTeamDto>(replyTo(TeamBattleAction::dto())));
    EXPECT_EQ(errorOf(TeamBattleAction::joinTargetTeamRoom(room)), Errors::TEAM_ROOM_NOT_EXIST);
}

} // namespace
} // namespace zizod
