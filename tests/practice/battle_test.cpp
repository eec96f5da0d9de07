/*
 * Fights battles through the practice gateway and checks the records, rewards and account changes
 * that come of them. A `BlindClient` plays the replies and pushes by itself; its view is then
 * compared with the server's record or with the opponent's client, so a record that leaves
 * something out shows as a difference. `Battles` starts a battle by command, request or direct
 * call, and `Duels` adds a second connected player. In a duel the tests report both sides ready
 * and let the pushes settle before they read whose turn it is. What the end callbacks report
 * gathers in one global list, which the fixture's constructor empties.
 */
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "messages/activity.h"
#include "platform/temporary_storage.h"
#include "practice/auto_play_fixture.h"
#include "practice/battle/challenges.h"
#include "practice/battle/stage_rewards.h"
#include "practice/looks.h"

namespace zizod::practice {
namespace {

using testing::ElementsAre, testing::IsEmpty;

/// What a feature hears of its battles: the subject, and "won" or "lost".
std::vector<std::string> heard;

void noteEnd(Visit&, const Outcome& outcome) {
    heard.push_back(outcome.challenge.subject.toText() + (outcome.won ? " won" : " lost"));
}
// No test uses these two by name. They exist for their construction, which ties `noteEnd` to the
// two kinds, so they must live as long as the tests run.
const BattleEnd ladderEnd(BattleKind::ladder, noteEnd), rankedEnd(BattleKind::ranked, noteEnd);

// `heard` is global and would otherwise carry the ends of one test into the next, so it is cleared
// before a test body can start a battle.
struct Battles : AutoPlayFixture {
    explicit Battles(Gateway::Options options = {}) : AutoPlayFixture(std::move(options)) { heard.clear(); }

    // Logs in first so that there is a visit for the command to act on. The second login fetches
    // the battle the way a returning player would get it, as part of the login data.
    Ref<AbstractBattleDto> trial(const std::string& words) {
        login();
        gateway.command("battle " + words);
        return login()->battleData;
    }
};

// The words are what `trial` takes, the class names what the reward at the end must be. A new kind
// needs a row here to be covered.
TEST_F(Battles, EveryKindByRoundsEndsWithItsRewardAndCanBeResumedAtAnyStep) {
    const std::pair<const char*, const char*> kinds[] = {
        {"equipment", "PveRewardResult"},       {"activity 1004 0", "PartyInstanceRewardResult"},
        {"worldboss", "WorldBossRewardResult"}, {"guildboss", "SociatyBossRewardResult"},
        {"expedition 101", "RewardResult"},     {"team foes=21001,21002,21003,21004,21005 life=1", "RewardResult"},
        {"ladder", "RivalRewardResult"},        {"tournament", "PvpMatchRewardResult"},
    };
    for (const auto& [words, rewardClass] : kinds) {
        SCOPED_TRACE(words);
        BlindClient client(trial(words));
        while (!client.ended) {
            step(client);
            // The resumed client starts from the battle as it was before the last round and plays
            // that round again. It matches the running client only if the stored battle and the
            // stored round lead to the same state, also when that round was the last.
            const BlindClient resumed(replyTo(PveBattleAction::refreshBattle()));
            ASSERT_EQ(resumed.view(), client.view());
            ASSERT_EQ(resumed.ended, client.ended);
        }
        EXPECT_EQ(client.reward->className(), rewardClass);
        // A finished battle must not be offered again at the next login.
        EXPECT_FALSE(login()->battleData);
    }
    // The ladder is among these kinds and has a callback, yet a battle begun by command must not
    // report its end to it.
    EXPECT_THAT(heard, IsEmpty());
}

// A blow that takes exactly 1 life counts as stopped. Fewer than one in ten may be: of 50 blows 4
// pass, since 40 < 50, and 5 fail. A battle without a single blow fails too, as 0 < 0 is false.
TEST_F(Battles, NoBossStandsBehindAWallForLong) {
    for (const char* words :
         {"guildboss 5001", "guildboss 5002", "guildboss 5003", "guildboss 5004", "guildboss 5005", "worldboss"}) {
        trial(words);
        int blows = 0, stopped = 0;
        // One request returns the rounds of the whole battle, so nothing has to be played here. A
        // round in which the player laid nothing has no result and counts as an empty list.
        for (const auto& round : replyTo(PveBattleAction::skip())->itemsOf<PveRoundResult>())
            for (const auto& line :
                 round->myResult ? round->myResult->oneLineResults : Many<Ref<OneLineAttackResult>>())
                for (const auto& blow : line->petAttacks) {
                    blows += blow->finalAttackLife > 0;
                    stopped += blow->finalAttackLife == 1;
                }
        EXPECT_LT(10 * stopped, blows) << words;
    }
}

TEST_F(Battles, AStageTakesStaminaAndPaysStarsDropsAndExperienceOnce) {
    const auto before = login("ann");
    // Stage 9002 stays shut until 9001 is won, which the end of this test relies on when it starts
    // 9002.
    EXPECT_EQ(errorOf(PveBattleAction::startBattle(9002)), Errors::PRE_INSTANCE_NOT_PASS);
    EXPECT_EQ(errorOf(PveBattleAction::startBattle(1)), Errors::INSTANCE_NOT_EXIST);
    EXPECT_EQ(errorOf(PveBattleAction::pass()), Errors::BATTLE_NOT_EXIST);
    const auto battle = replyTo(PveBattleAction::startBattle(9001));
    // Starting the stage that is already being fought returns the running battle, not a new one.
    // The stamina check below would notice if it were charged twice.
    EXPECT_EQ(replyTo(PveBattleAction::startBattle(9001))->id, battle->id);
    EXPECT_EQ(errorOf(PveBattleAction::activeSkill(battle->myMember->units[0]->uniqueId)),
              Errors::ACTIVE_SKILL_NEED_INSTANCE);

    // Replays the skipped battle from its first state on a new client, so it can be called twice
    // for the same battle and must find the same reward.
    const auto skipped = [&] {
        BlindClient client(battle);
        for (const auto& round : replyTo(PveBattleAction::skip())->itemsOf<PveRoundResult>()) client.play(*round);
        return as<PveRewardResult>(client.reward);
    };
    const auto reward = skipped();
    ASSERT_TRUE(reward);
    // The second skip repeats the answer. The account is looked at only after it, so a reward paid
    // twice would break the sums below.
    EXPECT_EQ(skipped()->star, reward->star);

    const Account& account = visitOf("ann").account();
    EXPECT_EQ(account.player->strength, before->strength - 6);
    EXPECT_EQ(account.player->money, before->money + 1000);
    // The stars are text with a 1 for each one earned: "1,0,1" would have to be stored as 2.
    EXPECT_EQ(account.stages["9001"].whole(), std::ranges::count(reward->star, '1'));
    EXPECT_EQ(reward->afterGrade, 2);
    EXPECT_EQ(reward->petReward.at(0)->afterGrade, 2);
    EXPECT_GT(account.player->capability, before->capability);
    // A level is a quarter more of all that a hero is born with.
    EXPECT_NEAR(replyTo(PveBattleAction::startBattle(9002))->myMember->maxHp, 1.25 * battle->myMember->maxHp, 2);

    // One less than the 6 that the stage took above.
    gateway.command("set strength 5");
    EXPECT_EQ(errorOf(PveBattleAction::startBattle(9001)), Errors::STRENGTH_NOT_ENOUGH);
    // The refused start must leave the battle of stage 9002, begun a few lines earlier, where it
    // was.
    EXPECT_TRUE(login("ann")->battleData);
}

TEST_F(Battles, BondsOfOwnedHeroesTheGodSoulAndOwnedLooksCountInBattle) {
    login("ann");
    Visit& ann = visitOf("ann");
    // Builds the lineup anew at every call, so that a change to the account shows in the next
    // reading.
    const auto attack = [&] { return lineupOf(ann)->member->units.at(0)->attack; };
    const int before = attack();
    // The first gift alone changes nothing; the bond counts once 11003 is owned as well.
    gateway.command("give 11001 1");
    EXPECT_EQ(attack(), before);
    gateway.command("give 11003 1");
    // 12 % of his own 43.
    EXPECT_EQ(attack(), before + 5);
    // The soul's attack is added as it stands and the look brings 20 more, so the total gain is 5
    // + 100 + 20 = 125.
    ann.account().soul->currentAttack = 100;
    addLook(ann, 11003, 0);
    EXPECT_EQ(attack(), before + 5 + 100 + 20);
}

// After the first wave the reward carries the next battle instead of drops. Its round count starts
// again at 1 while the wave index goes to 2, and the leader's life must equal what the client had
// left when the first wave ended.
TEST_F(Battles, AWaveHandsLifeAndEnergyToTheNextAndOnlyTheLastPays) {
    const auto before = login();
    BlindClient client(replyTo(PveBattleAction::startBattle(20101)));
    while (!client.ended) step(client);
    const auto reward = as<PveRewardResult>(client.reward);
    EXPECT_FALSE(reward->petOrItemDto);
    EXPECT_EQ(reward->nextBattle->monsterIndex, 2);
    EXPECT_EQ(reward->nextBattle->roundIndex, 1);
    EXPECT_EQ(reward->nextBattle->myMember->currentHp, client.battle->myMember->currentHp);
    EXPECT_GE(reward->nextBattle->myMember->power, client.battle->myMember->power);
    // Money is compared between the waves too, to show that the 2380 come with the second one
    // alone.
    EXPECT_EQ(login()->money, before->money);

    EXPECT_EQ(as<PveRewardResult>(fight(reward->nextBattle).reward)->star, "1,1,1");
    EXPECT_EQ(login()->money, before->money + 2380);
}

TEST_F(Battles, OnlyWinsUseUpAnEliteStagesAttemptsOfTheDay) {
    login();
    replyTo(PveBattleAction::startBattle(20101));
    // Leaving without a win must keep all 3 attempts.
    replyTo(PveBattleAction::exitBattle());
    EXPECT_EQ(as<BossInstanceNodeDto>(replyTo(PveBattleAction::instanceInfo(20101)))->remainCount, 3);
    // Books three wins directly, without fighting them, which is just enough to use up the day.
    gateway.change([](Visit& visit) {
        for (int win = 0; win < 3; ++win) winStage(visit, 20101, {false, false});
    });
    EXPECT_EQ(replyTo(PveBattleAction::instanceInfo(20101))->star, 3);
    EXPECT_EQ(errorOf(PveBattleAction::startBattle(20101)), Errors::BOSS_INSTANCE_NOT_ENOUGH);
    // A day later the attempts are back. An `errorOf` of 0 means that the request was accepted.
    skip(24h);
    EXPECT_EQ(errorOf(PveBattleAction::startBattle(20101)), 0);
}

TEST_F(Battles, AStarConditionThatFailsIsShownAndCostsItsStar) {
    const auto battle = as<PveBattleDto>(trial("stage 9002 life=1000"));
    EXPECT_EQ(battle->towRate + " " + battle->threeRate, "2,0 1,1");
    // A failed condition keeps its place in the text as a 0, so the client can tell which one it
    // was.
    EXPECT_EQ(as<PveRewardResult>(fight(battle).reward)->star, "1,0,1");
}

// Pay is the full reward times the life taken, divided by the enemy's whole life and rounded down.
// With a full reward of 1000 and 250 of 2000 life taken, that is 125. The product is formed in 64
// bits because it may not fit into 32.
TEST_F(Battles, LeavingAnActivityPaysWhatWasEarned) {
    BlindClient client(trial("activity 1003 5"));
    const int gold = login()->money, life = client.battle->antiMember->maxHp;
    const auto round = replyTo(requestFor<PveBattleAction>(client.chooseMove()));
    const int full = World::get()["instances"]["partyFights"]["1003"][5]["reward"][size_t(0)]["count"].whole();
    const int earned = round->myProcessResult->rewardValue;
    EXPECT_GT(earned, 0);
    EXPECT_EQ(earned, int64_t(full) * round->myProcessResult->conditionValue / life);
    EXPECT_TRUE(as<PartyInstanceRewardResult>(replyTo(PveBattleAction::exitBattle())));
    // Leaves a second time, which must not pay again.
    replyTo(PveBattleAction::exitBattle());
    EXPECT_EQ(login()->money, gold + earned);
}

TEST_F(Battles, ARepeatedRequestGetsTheLastAnswerAgain) {
    BlindClient client(trial("worldboss"));
    const auto request = requestFor<PveBattleAction>(client.chooseMove());
    // The first answer is thrown away, as if it had been lost on the way, and the client plays the
    // second. Had the server taken the repeat for a new move, its record would be a round ahead of
    // the client.
    replyTo(request);
    client.play(*replyTo(request));
    EXPECT_EQ(client.view(), BlindClient::viewOf(replyTo(PveBattleAction::refreshBattle())));
}

TEST_F(Battles, AFeatureHearsOfItsBattlesEndAndAnEnemyWithMoreInitiativeBegins) {
    login();
    Ref<AbstractBattleDto> battle;
    gateway.change([&](Visit& visit) {
        const auto challenge = lineupChallenge(BattleKind::ladder, visit, *visit.realm.people().back());
        // This text comes back in the outcome and is what `noteEnd` writes down.
        challenge->subject = "place 80";
        // One point more than the player's initiative is enough for the enemy to begin. The battle
        // then starts with a round already played, in which the player's half is left out.
        challenge->waves[0]->member->priority = challenge->mine->member->priority + 1;
        battle = beginBattle(visit, challenge);
    });
    EXPECT_TRUE(as<PveRoundResult>(battle->lastRoundResult)->priorityRound);
    EXPECT_TRUE(fight(battle).won);
    replyTo(PveBattleAction::exitBattle());
    // Exactly one entry: leaving after the win must not report the end a second time.
    EXPECT_THAT(heard, ElementsAre("place 80 won"));
}

// A plain test with a fixture of its own inside, because every day needs a new gateway on the same
// storage. The client lives outside the loop and carries what the player last saw across the
// restarts.
TEST(SavedBattles, GoOnAfterTheGatewayWasOff) {
    struct Day : Battles {
        using Battles::Battles;
        // The base class leaves this abstract, so `Day` could not be created without it. The work
        // is done by the test around it.
        void TestBody() override {}
    };
    const TemporaryStorage storage;
    std::optional<BlindClient> client;
    for (int day = 0; day < 3; ++day) {
        // The seed changes from day to day, so going on can't depend on the new gateway drawing
        // the same random numbers as the old one.
        Day now({.accounts = storage.path(), .seed = uint32_t(day)});
        if (!client) client.emplace(now.trial("worldboss energy=100"));
        EXPECT_EQ(BlindClient(now.login()->battleData).view(), client->view());
        for (int steps = 0; steps < 3; ++steps) now.step(*client);
    }
}

/// The veteran moves first, against the account "ann" with the same heroes.
struct Duels : Battles {
    void SetUp() override {
        me = login()->id;
        // `ann` is optional so that a test can cut her link with `reset` and bring her back with
        // `emplace`.
        ann.emplace(gateway, "ann");
    }

    // Gives ann the veteran's first five heroes, so he must own at least that many. Casting is
    // allowed after the lineup has been replaced; set earlier, it would be lost with the old one.
    Ref<Challenge> challenge() {
        const auto made = duelChallenge(BattleKind::ranked, visitOf("veteran"), ann->visit());
        made->waves[0] = lineupOf(
            ann->visit(), {visitOf("veteran").account().pets.begin(), visitOf("veteran").account().pets.begin() + 5});
        made->waves[0]->mayCast = true;
        made->subject = "ranked";
        return made;
    }

    void begin() {
        gateway.run([&](Realm& realm) { beginDuel(realm, challenge()); });
        bothReady();
    }

    // Settling comes last, so that the pushes which the two requests cause have arrived when the
    // test goes on.
    void bothReady() {
        ann->replyTo(PvpBattleAction::ready());
        replyTo(PvpBattleAction::ready());
        settle();
    }

    std::string me;
    std::optional<OtherPlayer> ann;
};

TEST_F(Duels, TwoAccountsAgreeAfterEveryTurnAndEachGetsHisEnd) {
    // The collectors must be in place before the duel begins, or its first pushes would be missed.
    const auto turns = collect<PvpRoundResultNotify>();
    const auto casts = collect<ActiveSkillResult2Notify>();
    begin();
    const auto opening = ann->pushes<BattleStartNotify>().at(0)->battleDto;
    BlindClient mine(opening, me), hers(opening, ann->visit().id());
    // The veteran has the first turn, so a pass by ann is refused and changes nothing.
    EXPECT_EQ(as<ErrorResponse>(ann->exchange(PvpBattleAction::pass()))->errorCode, Errors::NOT_YOUR_TURN_ACTION);
    EXPECT_EQ(errorOf(PveBattleAction::startBattle(9001)), Errors::HAS_IN_BATTLE);
    while (!mine.ended) {
        const bool myTurn = ann->pushes<CountdownNotify>().back()->actionId == me;
        const auto send = [&](const auto& request) {
            // The mover gets his turn as the reply, his opponent as a push. That is why below one
            // client plays the reply and the other the newest push of the side that waits.
            const auto reply = myTurn ? replyTo(request) : ann->replyTo(request);
            settle();
            return reply;
        };
        BlindClient &mover = myTurn ? mine : hers, &other = myTurn ? hers : mine;
        if (const auto cast = mover.chooseCast()) {
            mover.play(*send(PvpBattleAction::activeSkill(cast->heroId, cast->params)));
            other.play(*(myTurn ? ann->pushes<ActiveSkillResult2Notify>() : *casts).back()->result, false);
        } else {
            mover.play(*send(requestFor<PvpBattleAction>(mover.chooseMove())));
            other.play(*(myTurn ? ann->pushes<PvpRoundResultNotify>() : *turns).back()->result);
        }
        // In her client she is the first member. Naming `me` swaps the two, so both texts list the
        // veteran first.
        ASSERT_EQ(mine.view(), BlindClient::viewOf(hers.battle, me));
        bothReady();
    }
    EXPECT_NE(mine.won, hers.won);
    EXPECT_EQ(hers.reward->className(), "PvpQualifyingRewardResult");
    // Both accounts report their end, and the order between them is left open.
    EXPECT_THAT(heard, testing::UnorderedElementsAre("ranked won", "ranked lost"));
}

TEST_F(Duels, TheClockPassesForWhoIsLateAndTheSecondTimeHeHasLeft) {
    begin();
    skip(10s);
    ann->replyTo(PvpBattleAction::ready());
    // About 20,000 ms are left after 10 seconds, so a turn lasts 30. The next 21 seconds bring it
    // to 31 and the clock passes for the veteran.
    EXPECT_NEAR(ann->pushes<CountdownNotify>().back()->time, 20'000, 1000);
    skip(21s);
    EXPECT_TRUE(ann->pushes<PvpRoundResultNotify>().at(0)->result->timeoutAction);
    bothReady();
    ann->replyTo(PvpBattleAction::pass());
    bothReady();
    // Again one second more than a turn. Being late a second time puts him out instead of passing
    // for him.
    skip(31s);
    const auto exit = ann->pushes<BattleMemberExitNotify>().at(0);
    EXPECT_EQ(exit->exitPlayerId, me);
    EXPECT_EQ(exit->exitType, BattleMemberExitNotify::ExitType_Timeout);
    EXPECT_EQ(errorOf(PvpBattleAction::ready()), 0);
}

TEST_F(Duels, WhoLosesHisLinkHasAMinuteToComeBackWhileTheClockStands) {
    const auto presences = collect<BattleMembeInOutNotify>();
    const auto exits = collect<BattleMemberExitNotify>();
    begin();
    skip(10s);
    ann.reset();
    // Still within the minute, though longer than the 20 seconds left of the turn. Did the clock
    // run on, the veteran's turn would be over by now.
    skip(50s);
    EXPECT_TRUE(presences->at(0)->out);
    ann.emplace(gateway, "ann");
    ann->replyTo(PvpBattleAction::ready());
    settle();
    EXPECT_FALSE(presences->at(1)->out);
    EXPECT_NEAR(ann->pushes<CountdownNotify>().back()->time, 20'000, 1000);
    EXPECT_EQ(as<Pvp2BattleDto>(login()->battleData)->actionId, me);

    ann.reset();
    // One second past the minute: the duel ends, and the player who stayed gets a reward.
    skip(61s);
    EXPECT_TRUE(exits->at(0)->rewardResult);
    ann.emplace(gateway, "ann");
    // She learns of the end on her return, although it happened while she was away.
    EXPECT_EQ(ann->pushes<BattleMemberExitNotify>().at(0)->exitPlayerId, ann->visit().id());
}

TEST_F(Duels, TheHandGameIsPlayedUntilOneWinsTheFirstMove) {
    gateway.run([&](Realm& realm) { beginHandGame(realm, challenge()); });
    // The veteran shows 1 both times. Against 1 it is a draw, so the result has no battle and they
    // play again; 3 beats it, and ann moves first.
    for (const int hers : {1, 3}) {
        replyTo(PvpBattleAction::mora(1));
        ann->replyTo(PvpBattleAction::mora(hers));
    }
    const auto results = ann->pushes<MoraResultNotify>();
    EXPECT_FALSE(results.at(0)->battleDto);
    EXPECT_EQ(results.at(1)->battleDto->actionId, ann->visit().id());

    EXPECT_EQ(replyTo(PvpBattleAction::chat("你好"))->sayer, "星河入梦");
    EXPECT_EQ(ann->pushes<BattleChatNotify>().at(0)->msg, "你好");
    replyTo(PvpBattleAction::exitBattle());
    EXPECT_EQ(ann->pushes<BattleMemberExitNotify>().at(0)->exitType, BattleMemberExitNotify::ExitType_Manual);
}

TEST_F(Battles, APersonPlaysEveryRealTimeKindToItsEnd) {
    const std::pair<const char*, const char*> kinds[] = {
        {"match", "PvpMatchRewardResult"},  {"invitation", "RewardResult"}, {"contest", "Pvp2ContestRewardResult"},
        {"bet 100", "BetPvp2RewardResult"}, {"random", "RewardResult"},
    };
    login();
    std::optional<BlindClient> client;
    std::string toMove;
    // Registered once for all the battles. The callbacks refer to the optional itself, so they
    // play into whichever client it holds when a push arrives.
    ConnectorManager::addBroadcastProcessor<PvpRoundResultNotify>([&](auto& push) { client->play(*push.result); });
    ConnectorManager::addBroadcastProcessor<ActiveSkillResult2Notify>(
        [&](auto& push) { client->play(*push.result, false); });
    ConnectorManager::addBroadcastProcessor<CountdownNotify>([&](auto& push) { toMove = push.actionId; });
    for (const auto& [words, rewardClass] : kinds) {
        SCOPED_TRACE(words);
        client.emplace(trial(words));
        for (int steps = 0; !client->ended; ++steps) {
            // Keeps a battle that doesn't move on from hanging the test.
            ASSERT_LT(steps, 200);
            replyTo(PvpBattleAction::ready());
            settle();
            // On the opponent's turn there is nothing to send. Time is moved on until he acts, and
            // his turn reaches the client through the callbacks above.
            if (toMove != client->battle->myMember->id)
                skip(4s);
            else
                client->play(*replyTo(requestFor<PvpBattleAction>(client->chooseMove())));
        }
        EXPECT_EQ(client->reward->className(), rewardClass);
    }
}

} // namespace
} // namespace zizod::practice
