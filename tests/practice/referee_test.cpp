/*
 * Plays whole battles and single rounds through a Referee and checks the outcome, often against a
 * BlindClient that starts from the opening state and afterwards learns from the results it is
 * given. Casts, rounds and turns go from the referee into the client's play(), and the two views
 * are then compared as text. Where exact cards or amounts matter, hands and table are fixed and
 * luck is off. Tests of refusals and single skills share the Casts fixture, whose begin() must run
 * before its referee is used.
 */
#include "base/text.h"
#include "messages/skill_result.h"
#include "practice/battle/lineups.h"
#include "practice/battle/orders.h"
#include "practice/battle/referee.h"
#include "practice/blind_client.h"
#include "rules/battle_utils.h"
#include "rules/written_cards.h"

#include <gmock/gmock.h>

namespace zizod::practice {
namespace {

using testing::AllOf, testing::Each, testing::Le, testing::Not;
using testing::Contains, testing::ElementsAre, testing::IsEmpty;

// Five rows of five cells, counted from 0 at the top left, with a dot for an empty cell. Cells 11,
// 12 and 13 of the middle row hold 5h 5c Td.
constexpr auto TABLE = ". . . . .  . Qh Qd Jd .  . 5h 5c Td .  . 6c Kh 6h .  . . . . .";
// Reads cell, hand slot, cell, hand slot. With the hand Jh 2h 3d 5s it puts Jh on cell 10 and 5s
// on cell 14, so the middle row becomes Jh 5h 5c Td 5s.
const Move THREE_FIVES{Move::lay, {10, 0, 14, 3}};

Terms terms(double pace = 0.7) {
    return {.weights = BattleAI::handWeights(World::get().tables().configDto->MODEL_TYPE_ATTACKS), .pace = pace};
}

Terms withoutLuck(double pace = 1) {
    Terms plain = terms(pace);
    plain.luck = false;
    return plain;
}

/// Heroes or monsters of level 1, with the ids "a1", "a2" and so on.
Ref<Lineup> team(const std::string& id, const std::vector<int>& heroes, const std::string& bringer = "") {
    const auto member = make<BattleMemberDto>();
    member->id = id;
    for (const int hero : heroes) {
        const Value plain = Value::map({{"id", hero}, {"uniqueId", id + std::to_string(member->units.size() + 1)}});
        member->units.push_back(World::get().record<Hero>(plain));
    }
    return lineupOf(member, bringer);
}

// Draws from the caller's Chance in a fixed order. One draw more or less shifts the teams drawn
// after it, and with them the skill results that a test gets to see.
Ref<Lineup> randomTeam(const std::string& id, Chance& chance) {
    std::vector<int> heroes(chance.between(1, 5));
    for (int& hero : heroes) hero = chance.pick(World::get()["heroes"].items())["staticId"].whole();
    const auto lineup = team(id, heroes, chance.pick(World::get()["sideskills"].members()).first);
    lineup->member->aiLevel = chance.between(0, 2);
    lineup->member->power = chance.between(0, 100);
    lineup->isPlayer = chance.percent(50);
    return lineup;
}

Ref<AbstractBattleDto> stateOf(Referee& referee) {
    const auto record = make<AbstractBattleDto>();
    referee.describe(*record);
    return record;
}

std::string viewOf(Referee& referee, const std::string& viewer = "") {
    return BlindClient::viewOf(stateOf(referee), viewer);
}

// Changes the round itself and returns it, not a copy. A temporary Ref lives to the end of the
// full expression, long enough for client.play(rewarded(...)), but the reference must not be kept
// longer.
template<class Round> Round& rewarded(const Ref<Round>& round) {
    attachReward(*round, make<RewardResult>());
    return *round;
}

/// Auto-play's choice; and the free exchange, which it never casts.
std::optional<BattleSkillAI::Choice> castOf(const BlindClient& client) {
    // A ready hero with the exchange skill comes first, provided neither side has locks; otherwise
    // the client chooses. Callers ask again after each cast, so a hero has to leave
    // validActiveSkills once he has cast, or the same choice could come back without end.
    const BattleMemberDto& me = *client.battle->myMember;
    const bool noLocks = me.lockZizodIndexs.empty() && client.battle->antiMember->lockZizodIndexs.empty();
    for (const auto& hero : me.units)
        if (logicOf(*hero->activeSkill) == Logic::exchange && noLocks &&
            std::ranges::count(me.skillStatusResult->validActiveSkills, hero->uniqueId))
            return BattleSkillAI::Choice{hero->uniqueId, {{"changeGroup", "1|0|3|12;2|3|1|1"}}};
    return client.chooseCast();
}

TEST(Referee, RandomTeamsBringEveryResultAndAClientFollowsEachRound) {
    Chance chance(1);
    std::set<std::string> seen;
    for (uint32_t seed = 0; seed < 300; ++seed) {
        SCOPED_TRACE(seed);
        const Seat first = seed % 4 ? MY : ANTI;
        // Opening locks is of use too seldom to be left to chance.
        const auto mine = seed % 50 ? randomTeam("a", chance) : team("a", {11015, 11017});
        mine->member->aiLevel = 0;
        Referee referee(mine, randomTeam("b", chance), terms(), seed, first);
        BlindClient client(stateOf(referee));
        // The client was made from the state before the enemy's opening, so it must play that
        // opening before the first comparison in the loop.
        if (first == ANTI) client.play(rewarded(referee.enemyOpens()));
        while (!client.ended) {
            ASSERT_EQ(client.view(), viewOf(referee));
            ASSERT_LT(referee.roundIndex(), 40);
            // A cast does not use up the round: the loop compares again and may cast once more. A
            // move is chosen when castOf has nothing left to offer.
            if (const auto cast = castOf(client))
                client.play(*referee.cast(MY, cast->heroId, cast->params));
            else
                client.play(rewarded(referee.round(client.chooseMove())));
        }
        ASSERT_TRUE(referee.hasWon(client.won ? MY : ANTI));
        seen.merge(client.seen);
    }
    ASSERT_EQ(resultNames().size(), 58u);
    for (const auto& name : resultNames()) EXPECT_TRUE(seen.contains("SkillResult_" + name)) << name;
}

TEST(Referee, BothClientsOfARealTimeBattleAgreeAfterEveryTurn) {
    Chance chance(2);
    Terms contest = terms(0.4);
    contest.roundLimit = 10;
    int endedAtLimit = 0;
    for (uint32_t seed = 0; seed < 100; ++seed) {
        SCOPED_TRACE(seed);
        const auto a = randomTeam("a", chance), b = randomTeam("b", chance);
        a->ownSkills = b->ownSkills = {};
        // In every tenth battle b takes over a's units and knacks, so ids such as "a1" occur on
        // both sides and cannot tell a client whose hero is meant.
        if (seed % 10 == 0) b->member->units = a->member->units, b->knacks = a->knacks;
        Referee referee(a, b, contest, seed, Seat(seed % 2));
        BlindClient clients[] = {BlindClient(stateOf(referee), "a"), BlindClient(stateOf(referee), "b")};
        while (!referee.isOver()) {
            ASSERT_EQ(clients[MY].view(), viewOf(referee, "a"));
            ASSERT_EQ(clients[ANTI].view(), viewOf(referee, "b"));
            const Seat seat = referee.toMove();
            if (const auto choice = castOf(clients[seat])) {
                // The caster plays the cast as it is, while the other client needs it turned round
                // by seenFromOpposite. A turn, further down, goes to both in the same form.
                const auto cast = referee.cast(seat, choice->heroId, choice->params);
                clients[seat].play(*cast);
                clients[opposite(seat)].play(*seenFromOpposite(cast), false);
                continue;
            }
            const auto turn = referee.turn(seat, clients[seat].chooseMove());
            for (BlindClient& client : clients) client.play(rewarded(turn));
        }
        ASSERT_TRUE(clients[MY].ended && clients[ANTI].ended && clients[MY].won != clients[ANTI].won);
        const Seat winner = clients[MY].won ? MY : ANTI;
        EXPECT_GE(referee.side(winner).life(), referee.side(opposite(winner)).life());
        EXPECT_LE(referee.roundIndex(), 10);
        // Counts battles whose loser still has life, which the round limit has ended. Without the
        // check after the loop, the test could pass on knockouts alone.
        endedAtLimit += referee.side(opposite(winner)).life() > 0;
    }
    EXPECT_GT(endedAtLimit, 0);
}

TEST(Referee, ARoundWithRealNumbers) {
    const auto mine = team("h", {11006, 11007}), theirs = team("m", {21001, 21001});
    const Value& stage = World::get()["stages"]["main"][1];
    // Replaces the units made by team() with the pets of a stage battle. The lineup is then made
    // afresh, because the one from team() was built from the old units.
    theirs->member->units = World::get().list<Hero>(stage["battles"][size_t(0)]["pets"]);
    const auto enemy = lineupOf(theirs->member);
    mine->member->pokers = cards("Jh 2h 3d 5s");
    enemy->member->pokers = cards("Th 9d 3s 8d");
    Referee referee(mine, enemy, withoutLuck(0.6), 1, MY, cards(TABLE));
    const auto round = referee.round(THREE_FIVES);

    const auto livesAfter = [](const BattleResult& result) {
        std::vector<std::pair<int, int>> lives;
        for (const auto& entry : result.oneLineResults.at(0)->petAttacks)
            lives.emplace_back(entry->myHp, entry->antiHp);
        return lives;
    };
    using P = std::pair<int, int>;
    // In his own line the player stays at 559 while the enemy falls from 169 to 151, and the third
    // blow takes nothing. The enemy's blows leave him 540, then 525; his final 531 shows that 6
    // came back afterwards.
    EXPECT_THAT(livesAfter(*round->myResult), ElementsAre(P(559, 169), P(559, 151), P(559, 151)));
    EXPECT_THAT(livesAfter(*round->antiResult), ElementsAre(P(540, 153), P(525, 153)));
    EXPECT_THAT(round->myResult->attackPowers, ElementsAre(30));
    EXPECT_THAT(round->antiResult->attackPowers, ElementsAre(31));
    EXPECT_EQ(round->mySkillStatusResult->currentPower, 35);
    EXPECT_EQ(referee.side(MY).life(), 531);
    EXPECT_EQ(round->mySkillStatusResult->myBuffs.at(0)->restTime, 1);
    EXPECT_EQ(round->nextRoundIndex, 2);
}

/// Heroes who can cast, against one who never does; both sides live long.
struct Casts : testing::Test {
    Referee& begin(int hero, int energy = 100) { return begin(std::vector{hero}, energy); }
    // Emplacing destroys the battle of an earlier begin(), so a reference returned before must not
    // be used again. Cards and seed are the same each time and luck is off, which makes two
    // battles of the same heroes comparable.
    Referee& begin(const std::vector<int>& heroes, int energy = 100) {
        const auto mine = team("a", heroes), enemy = team("b", {21001});
        mine->member->pokers = cards("Jh * 3d 5s");
        enemy->member->pokers = cards("Th 9d 3s 8d");
        mine->member->power = energy;
        for (const auto& lineup : {mine, enemy}) raise(*lineup, &Hero::hp, 1000);
        for (const Value& row : World::get()["skills"].items())
            mine->member->extraSkills.push_back(World::get().record<SkillDto>(row));
        return referee.emplace(mine, enemy, withoutLuck(), 1, MY, cards(TABLE));
    }

    // Returns the code of a Refusal, after checking that the view is unchanged, or 0 if the step
    // went through. With 0 the step has really been played and the battle has moved on.
    int errorOf(const std::function<void()>& step) {
        const std::string before = viewOf(*referee);
        try {
            step();
        } catch (const Refusal& refusal) {
            EXPECT_EQ(viewOf(*referee), before);
            return refusal.code;
        }
        return 0;
    }
    // Casts with the player's first hero. A call without targets has to write Targets{}, because
    // bare braces would fit std::function just as well.
    int errorOf(const Targets& targets) {
        return errorOf([&] { referee->cast(MY, "a1", targets); });
    }

    std::optional<Referee> referee;
};

TEST_F(Casts, ARefusedMoveChangesNothing) {
    begin(11015).round(THREE_FIVES);
    referee->cast(MY, "a1", {{"lockIndexs", "2;0"}});
    // Free cells are looked up because the round has changed the table. The cases that use them
    // should fail on their hand slots, not on their cells.
    const auto [cell1, cell2] =
        BattleUtils::PAIR_POINT[BattleUtils::findEmptyPairPoint(stateOf(*referee)->tablePokers)[0]];
    // One battle serves the whole list, since a refused move leaves it as it was. Using slot 1
    // twice gives 3405, as does slot 4, for slots run from 0 to 3. Slot 2 is among the indexes
    // just locked and gives 3459.
    const std::pair<Move, int> cases[] = {
        {{Move::lay, {0, 1, 4, 3}}, 3403},
        {{Move::lay, {-1, 1, 99, 3}}, 3403},
        {{Move::lay, {10, 1, 14, 3}}, 3404},
        {{Move::lay, {cell1, 1, cell2, 1}}, 3405},
        {{Move::lay, {cell1, 1, cell2, 4}}, 3405},
        {{Move::lay, {cell1, 1, cell2, 2}}, 3459},
        {{Move::wait}, 3432},
    };
    for (const auto& [move, code] : cases) EXPECT_EQ(errorOf([&] { referee->round(move); }), code);
    begin(11015);
    // Would fill column 3 as 3d Jd Td 6h 5s: no equal ranks, no run and no common suit.
    EXPECT_EQ(errorOf([&] { referee->round({Move::lay, {3, 2, 23, 3}}); }), 3406);
}

TEST_F(Casts, ARefusedCastChangesNothing) {
    // Energy is 100 in all of these, so the lack of it cannot be the cause. The first changeGroup
    // differs from the one castOf sends in its last number alone, 0 instead of 1.
    const struct {
        int hero;
        Targets targets;
        int code;
    } cases[] = {
        {21001, {}, 3461},
        {11007, {}, 3473},
        {11030, {}, 3474},
        {11016, {}, 3475},
        {11038, {}, 3477},
        {11017, {}, 3478},
        {11003, {{"banPetId", "a1"}}, 3460},
        {11034, {{"clonePetId", "nobody"}}, 3460},
        {11026, {{"handZizodIndex", "1"}}, 3412},
        {11026, {}, 3405},
        {11001, {{"tableZizodIndex", "0"}}, 3442},
        {11004, {{"changeType", "7"}, {"changeIndex", "0"}}, 3405},
        {11021, {{"lockIndexs", "1;1"}}, 3405},
        {11027, {{"myZizodIndexs", "0;1"}, {"antiZizodIndexs", "0;9"}}, 3405},
        {11025, {{"changeGroup", "1|0|3|12;2|3|1|0"}}, 3405},
        {11025, {{"changeGroup", "1|0|3|12;2|3"}}, 3405},
    };
    for (const auto& [hero, targets, code] : cases) {
        begin(hero);
        EXPECT_EQ(errorOf(targets), code) << hero;
    }
    begin(11006, 0);
    EXPECT_EQ(errorOf(Targets{}), 3411);
}

TEST_F(Casts, AHeroRestsAndAJokerCostsTheNextTurnsSkills) {
    begin(11019).cast(MY, "a1", {});
    referee->round({Move::pass});
    EXPECT_EQ(errorOf(Targets{}), 3462);
    referee->round({Move::pass});
    EXPECT_EQ(errorOf(Targets{}), 0);

    // Puts the joker in slot 2. The move lays slots 0 and 3, so the joker stays in the hand, is
    // reported as reset there, and the next cast is refused.
    begin(11026).cast(MY, "a1", {{"handZizodIndex", "2"}});
    const auto round = referee->round(THREE_FIVES);
    EXPECT_THAT(round->myReset->handJokerResets, ElementsAre(2));
    EXPECT_EQ(errorOf({{"handZizodIndex", "2"}}), 3465);
}

// The same cast is followed once by round() and once by turn(). By rounds the ready list is empty
// while canChangeJoker stays true; by turns a2 stays in the list while canChangeJoker is false.
// Neither sign alone tells in both modes whether he may cast.
TEST_F(Casts, WhoMadeAJokerHasNoReadyHeroByRoundsAndNoRightToCastInRealTime) {
    begin({11026, 11006}).cast(MY, "a1", {{"handZizodIndex", "2"}});
    EXPECT_THAT(referee->round(THREE_FIVES)->mySkillStatusResult->validActiveSkills, IsEmpty());
    EXPECT_TRUE(stateOf(*referee)->myMember->canChangeJoker);
    EXPECT_THAT(referee->round({Move::pass})->mySkillStatusResult->validActiveSkills, Contains("a2"));

    begin({11026, 11006}).cast(MY, "a1", {{"handZizodIndex", "2"}});
    const auto turn = referee->turn(MY, THREE_FIVES);
    EXPECT_THAT(turn->actionerSkillStatusResult->validActiveSkills, ElementsAre("a2"));
    EXPECT_FALSE(turn->canChangeJoker || stateOf(*referee)->myMember->canChangeJoker);
}

TEST_F(Casts, ChangeWhatABlowDoes) {
    // Plays the same first round with or without the cast and returns the player's damage and the
    // enemy's first blow. Both calls start from equal battles, so a difference comes from the
    // cast.
    const auto dealtAndSuffered = [&](int hero, bool casts) {
        begin(hero);
        if (casts) referee->cast(MY, "a1", {});
        const auto round = referee->round(THREE_FIVES);
        return std::pair(referee->side(MY).tally.damage, round->antiResult->oneLineResults.at(0)->petAttacks.at(0));
    };
    const auto lost = [](const auto& pair) {
        return as<SkillResult_100>(pair.second->skillResult->skillResult)->attackHp;
    };
    for (const int raisesAttack : {11006, 11011, 11012})
        EXPECT_GT(dealtAndSuffered(raisesAttack, true).first, dealtAndSuffered(raisesAttack, false).first);
    EXPECT_NEAR(lost(dealtAndSuffered(11013, true)), 0.65 * lost(dealtAndSuffered(11013, false)), 1);
    EXPECT_EQ(lost(dealtAndSuffered(11009, true)), 1);
}

// The order given to ANTI works in the round that follows. After it the player may not even pass;
// waiting is accepted, leaves his hand as it was and ends the ban.
TEST_F(Casts, AFrozenSideWaitsOneTurnAndASilencedOneCastsNothing) {
    begin(11006).order(ANTI, "114_3");
    EXPECT_TRUE(referee->round(THREE_FIVES)->mySkillStatusResult->banAction);
    EXPECT_EQ(errorOf([&] { referee->round({Move::pass}); }), 3426);
    const auto hand = written(referee->side(MY).member->pokers);
    const auto round = referee->round({Move::wait});
    EXPECT_EQ(written(round->mySendZizod->pokers), hand);
    EXPECT_FALSE(round->mySkillStatusResult->banAction);

    begin(11006).order(ANTI, "120");
    EXPECT_THAT(referee->round(THREE_FIVES)->mySkillStatusResult->validActiveSkills, IsEmpty());
    EXPECT_EQ(errorOf(Targets{}), 3427);
}

TEST_F(Casts, TheConsoleCanOrderEveryResultForEitherSide) {
    for (const auto& name : resultNames())
        for (const Seat seat : {MY, ANTI}) {
            SCOPED_TRACE(name + (seat == MY ? " my" : " anti"));
            BlindClient client(stateOf(begin(21001)));
            referee->order(seat, name);
            client.play(*referee->round(seat == MY && toWhole(name) >= 200 ? Move{Move::pass} : THREE_FIVES));
            EXPECT_TRUE(client.seen.contains("SkillResult_" + name));
            EXPECT_EQ(client.view(), viewOf(*referee));
        }
}

// With a million life added, ordinary blows cannot explain a defeat after one round, so it has to
// come from oneHitKillRound. The battle must end the same way with either hand of the boss.
TEST(Referee, TheKillRoundEndsABattleWithAMoveOrWithout) {
    for (const char* hand : {"Th 9d 3s 8d", "2c 3s 7d 9s"}) {
        const auto mine = team("a", {11013}), boss = team("b", {21001});
        raise(*mine, &Hero::hp, 1'000'000);
        boss->member->oneHitKillRound = 1;
        boss->member->pokers = cards(hand);
        mine->member->pokers = cards("Jh 2h 3d 5s");
        Referee referee(mine, boss, terms(), 1, MY,
                        cards("Ad Ac . Ah As  Kd Qh Qd Jd Ks  4d 5h 5c Td 4c  4h 6c Kh 6h 4s  7c 7h . 7s 8c"));
        BlindClient client(stateOf(referee));
        client.play(rewarded(referee.round({Move::pass})));
        EXPECT_TRUE(client.ended && !client.won) << hand;
    }
}

TEST(Referee, StrongerOpponentsWinMoreOften) {
    const auto winsOf = [](int strength) {
        int wins = 0;
        for (uint32_t seed = 0; seed < 60; ++seed) {
            const auto enemy = team("b", {11006, 11009, 11011});
            enemy->member->aiLevel = strength;
            Referee referee(team("a", {11006, 11009, 11011}), enemy, terms(), seed);
            referee.playOut();
            wins += referee.hasWon(ANTI);
        }
        return wins;
    };
    const int fair = winsOf(1);
    EXPECT_LT(winsOf(0), fair);
    EXPECT_GT(winsOf(2), fair);
}

/// What each move of the player's would make.
std::vector<int> handsOnOffer(const BlindClient& client) {
    const Cards &table = client.battle->tablePokers, &hand = client.battle->myMember->pokers;
    std::vector<int> types;
    for (const auto [point, pair] : BattleUtils::findCanPairLine(table, hand)) {
        const auto cells = BattleUtils::PAIR_POINT[point], slots = BattleUtils::HAND_POINT[pair];
        types.push_back(BattleUtils::isPairLineType(table, cells[0], hand[slots[0]], cells[1], hand[slots[1]]));
    }
    return types;
}

Terms teaching(Lesson lesson, double pace = 0.7) {
    Terms taught = terms(pace);
    taught.lesson = lesson;
    return taught;
}

/// The battle of a lesson as its second round begins.
BlindClient secondRoundOf(Lesson lesson, uint32_t seed) {
    const auto mine = team("a", {11011, 11012, 11021});
    if (lesson == Lesson::threeOfAKind) raise(*mine, &Hero::attack, 500);
    Referee referee(mine, team("b", {21001}), teaching(lesson, lesson == Lesson::passing ? 0.1 : 0.7), seed);
    BlindClient client(stateOf(referee));
    client.play(*referee.round(client.chooseMove()));
    return client;
}

TEST(Referee, ALessonGetsTheCardsItNeeds) {
    for (uint32_t seed = 0; seed < 20; ++seed) {
        SCOPED_TRACE(seed);
        Referee pairsFirst(team("a", {11011}), team("b", {21001}), teaching(Lesson::threeOfAKind), seed);
        EXPECT_THAT(handsOnOffer(BlindClient(stateOf(pairsFirst))), AllOf(Not(IsEmpty()), Each(Le(2))));
        EXPECT_THAT(handsOnOffer(secondRoundOf(Lesson::threeOfAKind, seed)), AllOf(Contains(3), Each(Le(3))));
        EXPECT_THAT(handsOnOffer(secondRoundOf(Lesson::passing, seed)), IsEmpty());

        Referee referee(team("a", {11026}), team("b", {21001}), teaching(Lesson::joker), seed);
        const auto dealt = stateOf(referee);
        const auto& hand = dealt->myMember->pokers;
        for (const Cards& cards : {Cards(hand), Cards(dealt->tablePokers)})
            for (const auto& card : cards) EXPECT_FALSE(card && isJoker(*card));
        // Changes the card within dealt itself, so the client made from dealt below sees the joker
        // too. No move on offer may then beat slots 1 and 2 laid on cells 10 and 14.
        hand[1]->tempJoker = true;
        const int shown = BattleUtils::isPairLineType(dealt->tablePokers, 10, hand[1], 14, hand[2]);
        EXPECT_GE(shown, 3);
        EXPECT_THAT(handsOnOffer(BlindClient(dealt)), Each(Le(shown))) << "he would rather make that";
    }
}

TEST(Referee, WithTheFirstHeroesABetterHandHurtsMore) {
    // Runs from weakest to strongest: pair, two pairs, three of a kind, straight, flush, full
    // house, four of a kind, straight flush. A new entry must go in at its rank, since each damage
    // is compared with the one before.
    constexpr std::pair<const char*, const char*> hands[] = {
        {"5h 9c Td", "5s 2d"}, {"5h 9c Td", "5s 9h"}, {"5h 9c Td", "5s 5d"}, {"5h 6c 7d", "8s 9h"},
        {"5h 9h Jh", "2h Kh"}, {"5h 5c Td", "5s Th"}, {"5h 5c Td", "5s 5d"}, {"5h 6h 7h", "8h 9h"},
    };
    for (const std::vector<int>& heroes :
         {std::vector{11006, 11007}, {11006, 11007, 11020}, {11006, 11007, 11026}, {11026, 11025, 11012}}) {
        int32_t before = 0;
        for (const auto& [row, hand] : hands) {
            const auto mine = team("a", heroes), enemy = team("b", {21003});
            raise(*enemy, &Hero::hp, 1000);
            // Fills slots 0 and 1 and leaves the other two empty. Laid on cells 10 and 14, the
            // first entry's cards make the middle row 5s 5h 9c Td 2d, a pair of fives.
            mine->member->pokers = cards(std::string(hand) + " . .");
            const std::string table = ". . . . .  . 2c 4s 8c .  . " + std::string(row) + " .  . 3c Js Ac .  . . . . .";
            Referee referee(mine, enemy, withoutLuck(), 1, MY, cards(table));
            referee.round({Move::lay, {10, 0, 14, 1}});
            const int32_t damage = referee.side(MY).tally.damage;
            EXPECT_GT(damage, before) << row << " and " << hand;
            before = damage;
        }
    }
}

TEST(Referee, ABeginnersOpponentLeavesTheBorderLinesToHim) {
    // Only the corners of one diagonal are free, and whoever takes them scores on all four borders.
    constexpr auto table = ". 2h 5s 2c 2s  3h 9h 4d 9c 3s  5h 8d 5c 8h 5d  7h 6c Kd 6h 7s  Ah As Qd Ac .";
    for (const bool beginner : {false, true}) {
        const auto enemy = team("b", {21001});
        enemy->overlooksBorders = beginner;
        enemy->member->aiLevel = BattleMemberDto::AILevel_High;
        enemy->member->pokers = cards("Ad 5h 5c Kc");
        Referee referee(team("a", {11006}), enemy, withoutLuck(0.1), 1, ANTI, cards(table));
        // The free corners 0 and 24 end the diagonal 9h 5c 6h, where 5h and 5c from the hand would
        // make three fives. A move therefore exists in both runs, yet with overlooksBorders set
        // nothing may be laid and antiPutZizod is null.
        EXPECT_EQ(bool(referee.enemyOpens()->antiPutZizod), !beginner);
    }
}

} // namespace
} // namespace zizod::practice
