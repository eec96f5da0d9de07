/*
 * Plays the life of a guild through the requests players send, and compares replies, pushes and
 * letters with what the rules should give. GuildLife starts from a guild led by Ann, while the
 * GuildOfPeople tests join guild 3002, which answers applications and opens its boss without a
 * request from a player. Waiting times and daily limits pass by the skip command. To decide a boss
 * fight at once, some tests reach past the requests into the realm and change or strike the raid
 * there. Steps within a test build on one another, so their order matters.
 */
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/sociaty_action.h"
#include "platform/temporary_storage.h"
#include "practice/answers/guild/bosses.h"
#include "practice/realm_fixture.h"

#include <climits>

namespace zizod::practice {
namespace {

using Ask = SociatyAction;
using Boss = SociatyBossDto;

constexpr int FIRST_BOSS = 5001;

// Gives 0 for any answer that is not an ErrorResponse, so comparing with 0 means "was accepted".
int refusalOf(OtherPlayer& player, const GeneralRequest& request) {
    const auto error = as<ErrorResponse>(player.exchange(request));
    return error ? error->errorCode : 0;
}

// Counts over the whole mailbox, so the number grows through a test: a second reward makes it 2.
int lettersTo(OtherPlayer& player, const std::string& subject) {
    return std::ranges::count(player.visit().account().mails, subject, &MailDto::subject);
}

// Asks the server anew at each call, so two calls around a step show the state before and after
// it. An empty list throws at at(0).
Ref<Boss> firstBoss(OtherPlayer& player) { return player.replyTo(Ask::sociatyBossList())->itemsOf<Boss>().at(0); }

/// Ann leads a new guild, Bob is its recruit, and Cat has none.
struct GuildLife : RealmFixture {
    // The members below are initialised before this body runs, so the three players exist when the
    // commands set their grade and points. Founding costs Ann 300 of her 1000 points.
    GuildLife() {
        gateway.command("set grade 20");
        gateway.command("set point 1000");
        id = ann.replyTo(Ask::createSociaty("晨星", 2))->id;
        bob.exchange(Ask::applyJoin(id));
        ann.exchange(Ask::ratifyJoin(bobId));
    }
    // The division cuts off to whole seconds: 24h becomes "skip 86400", and anything under a
    // second would become "skip 0".
    void pass(Ms time) { gateway.command("skip " + std::to_string(time / 1s)); }
    // Hands out the realm's own boss and not a reply, so what is written to it takes effect on the
    // server. It is found through Ann's guild, so she must still be a member.
    GuildBoss& boss() { return bossOf(gateway.realm(), ownGuild(ann.visit()), FIRST_BOSS); }

    OtherPlayer ann{gateway, "ann"}, bob{gateway, "bob"}, cat{gateway, "cat"};
    // Declared after the players because the ids are read from them during initialisation; the
    // guild's id is filled in only by the constructor's body.
    std::string id, annId = ann.visit().id(), bobId = bob.visit().id(), catId = cat.visit().id();
};

TEST_F(GuildLife, RefuseWhatAPostOrTheRulesDoNotAllow) {
    // The rows run from top to bottom on one guild, and those expecting 0 change it for the rows
    // after them. Bob may not ratify Cat at first, but may once Ann has given him post 1 and Cat
    // has applied; when Cat is made chairman, Ann loses the right to change the placard. Moving a
    // row can therefore change its result.
    const std::tuple<OtherPlayer&, GeneralRequest, int> cases[] = {
        {cat, Ask::sociatyInfo(), Errors::SOCIATY_IS_NULL},
        {cat, Ask::drink(1), Errors::SOCIATY_IS_NULL},
        {cat, Ask::createSociaty(" 晨星", 1), Errors::SOCIATY_NAME_EXIST},
        {cat, Ask::createSociaty("一二三四五六七八", 1), Errors::PARAM_IS_NULL_OR_ERROR},
        {cat, Ask::createSociaty("暮星", 5), Errors::PARAM_IS_NULL_OR_ERROR},
        {bob, Ask::createSociaty("暮星", 1), Errors::SOCIATY_NOT_MULTIPLE},
        {bob, Ask::applyJoin("3002"), Errors::SOCIATY_NOT_MULTIPLE},
        {bob, Ask::applyJoinList(), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::ratifyJoin(catId), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::changePost(bobId, 1), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::attornChairman(bobId), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::expel(annId), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::updatePlacard("我来"), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::disband(), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::openSociatyBoss(FIRST_BOSS), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::allotBossBooty(FIRST_BOSS, 1, 1, bobId), Errors::SOCIATY_NO_RIGHT},
        {bob, Ask::drinkReward(100), Errors::SOCIATY_HAPPINESS_VALUE_NOT_ENOUGH},
        {bob, PveBattleAction::enterSociatyBoss(FIRST_BOSS), Errors::SOCIATY_BOSS_NOT_OPEN},
        {ann, Ask::ratifyJoin(catId), Errors::PARAM_IS_NULL_OR_ERROR},
        {ann, Ask::expel("2006"), Errors::PLAYER_NOT_EXIST},
        {ann, Ask::changePost(bobId, 0), Errors::SOCIATY_POST_TYPE_ERROR},
        {ann, Ask::changePost(bobId, 3), Errors::SOCIATY_POST_NOT_CHANGE},
        {ann, Ask::quit(), Errors::SOCIATY_NO_RIGHT},
        {ann, Ask::disband(), Errors::SOCIATY_DISBAND_ERROR},
        {ann, Ask::openSociatyBoss(5002), Errors::SOCIATY_BOSS_NOT_OPEN},
        {ann, Ask::changePost(bobId, 1), 0},
        {bob, Ask::changePost(annId, 3), Errors::SOCIATY_NO_RIGHT},
        {cat, Ask::applyJoin(id), 0},
        {cat, Ask::applyJoin(id), Errors::SOCIATY_APPLYJOIN_REPEAT},
        {bob, Ask::ratifyJoin(catId), 0},
        {ann, Ask::attornChairman(catId), 0},
        {ann, Ask::updatePlacard("还是我"), Errors::SOCIATY_NO_RIGHT},
    };
    // The tuple holds a reference to the player, so the requests go out through the fixture's
    // connections. The number in the message counts from 0.
    for (int line = 0; const auto& [player, request, code] : cases)
        EXPECT_EQ(refusalOf(player, request), code) << "case " << line++ << ", " << request.action;
    // 1000 - 300 for the one guild she founded. Cat still has 1000, so his refused attempts to
    // found one cost nothing.
    EXPECT_EQ(ann.visit().player().point, 700);
    EXPECT_EQ(cat.visit().player().point, 1000);
}

// Cat applies to two guilds and joins Ann's. Bob's latest push must still be an older kind than
// the expulsion, which shows that the news went to Cat alone.
TEST_F(GuildLife, TellOnlyTheExpelledThatHeIsOut) {
    cat.exchange(Ask::applyJoin(id));
    cat.exchange(Ask::applyJoin("3002"));
    ann.exchange(Ask::ratifyJoin(catId));
    ann.exchange(Ask::expel(catId));
    EXPECT_EQ(cat.pushes<SociatyNotify>().back()->type, SociatyNotify::TYPE_EXPEL);
    EXPECT_EQ(bob.pushes<SociatyNotify>().back()->type, SociatyNotify::TYPE_CHANGEPOST);
    // Longer than the 3 seconds after which guild 3002 has taken in an applicant in the tests
    // below, so a leftover application would show by now.
    pass(5s);
    EXPECT_FALSE(inGuild(cat.visit())) << "his other application ended when he joined";
    EXPECT_EQ(ann.replyTo(Ask::applyJoinList())->items.size(), 3u) << "people have applied";
}

TEST_F(GuildLife, GrowByDrinksWhichComeAnewEachDay) {
    // Brings the guild close enough to the next level for the two drinks to lift it to level 2,
    // where 300 is left over.
    ownGuild(ann.visit()).head->exp = 3000;
    ann.exchange(Ask::drink(3));
    const auto feast = bob.replyTo(Ask::drink(3));
    // Happiness is shared by the guild: two drinks of 80 make 160, enough for the reward at 100,
    // which one drink would not reach.
    EXPECT_EQ(std::tuple(feast->lv, feast->exp, feast->happiness, feast->contribute), std::tuple(2, 300, 160, 180));
    EXPECT_EQ(refusalOf(bob, Ask::drink(3)), Errors::SOCIATY_DRINK_MAX_TIMES);
    EXPECT_EQ(refusalOf(bob, Ask::drinkReward(100)), 0);
    EXPECT_NE(refusalOf(bob, Ask::drinkReward(100)), 0);
    pass(24h);
    // The new day starts from nothing: one drink gives 80, not 160 + 80, and Bob may drink again.
    EXPECT_EQ(bob.replyTo(Ask::drink(3))->happiness, 80);
    bob.exchange(Ask::quit());
    EXPECT_EQ(bob.visit().player().contribute, 0);
}

TEST_F(GuildLife, FightABossThriceADayUntilItsTimeIsOver) {
    // Opening only plans the boss. For the next 10 seconds entering is refused, as the following
    // line checks.
    EXPECT_EQ(ann.replyTo(Ask::openSociatyBoss(FIRST_BOSS))->planTime, 10);
    EXPECT_EQ(refusalOf(bob, PveBattleAction::enterSociatyBoss(FIRST_BOSS)), Errors::SOCIATY_BOSS_NOT_OPEN);
    pass(10s);
    EXPECT_EQ(refusalOf(bob, Ask::inspire(FIRST_BOSS)), 0);
    EXPECT_NE(refusalOf(bob, Ask::inspire(FIRST_BOSS)), 0);
    // Entering again while a fight is on gets an answer but uses up no further attempt: six
    // entries make three fights, and the refusal comes only after the third has ended.
    for (int fight = 0; fight < 3; ++fight) {
        // The second is that of a client who has missed the answer.
        for (int twice = 0; twice < 2; ++twice) ASSERT_TRUE(bob.replyTo(PveBattleAction::enterSociatyBoss(FIRST_BOSS)));
        bob.exchange(PveBattleAction::skip());
    }
    EXPECT_EQ(refusalOf(bob, PveBattleAction::enterSociatyBoss(FIRST_BOSS)), Errors::BOSS_INSTANCE_NOT_ENOUGH);
    const auto rank = ann.replyTo(Ask::bossRank(FIRST_BOSS))->itemsOf<SociatyBossRankDto>().at(0);
    // Bob alone has fought, so his damage, summed up in the rank list, must be exactly what the
    // boss lacks.
    EXPECT_EQ(firstBoss(ann)->hp, firstBoss(ann)->maxhp - rank->damage);

    pass(5400s);
    // The boss outlived its time, yet its ranking is rewarded: one letter for Bob, none for Ann,
    // who did not fight. There is no booty, as nobody killed it.
    EXPECT_EQ(std::pair(lettersTo(ann, "首领排行奖励"), lettersTo(bob, "首领排行奖励")), std::pair(0, 1));
    EXPECT_EQ(std::pair(firstBoss(ann)->state, firstBoss(ann)->booty), std::pair(+Boss::SociatyBossState_Over, false));
    pass(24h);
    // On the next day the boss is locked until somebody opens it again, and the three attempts are
    // back.
    EXPECT_EQ(std::pair(firstBoss(bob)->state, firstBoss(bob)->count), std::pair(+Boss::SociatyBossState_Lock, 3));
}

TEST_F(GuildLife, CountAFightThatOutlastsTheBoss) {
    // Opens the boss, lets both enter, and has Ann kill it while Bob's fight is still going on.
    // Afterwards Bob has no rank yet, since his damage is not counted before his fight ends. A
    // failing ASSERT leaves only this lambda, not the test.
    const auto open = [&] {
        ann.exchange(Ask::openSociatyBoss(FIRST_BOSS));
        pass(10s);
        for (OtherPlayer* player : {&ann, &bob})
            ASSERT_TRUE(player->replyTo(PveBattleAction::enterSociatyBoss(FIRST_BOSS)));
        // With one point of life left, Ann's fight is sure to kill the boss, however strong she
        // is.
        boss().raid->life = 1;
        ann.exchange(PveBattleAction::skip());
        ASSERT_EQ(firstBoss(bob)->state, Boss::SociatyBossState_Die);
        EXPECT_EQ(firstBoss(bob)->rank, 0);
    };
    open();
    // Ending Bob's fight adds his damage to the dead boss, and by then each of the two has one
    // ranking letter.
    bob.exchange(PveBattleAction::skip());
    EXPECT_GT(firstBoss(bob)->damage, 0);
    EXPECT_EQ(ann.replyTo(Ask::bossRank(FIRST_BOSS))->items.size(), 2u);
    EXPECT_EQ(std::pair(lettersTo(ann, "首领排行奖励"), lettersTo(bob, "首领排行奖励")), std::pair(1, 1));
    EXPECT_EQ(refusalOf(ann, Ask::allotBossBooty(FIRST_BOSS, 1, 1, bobId)), 0);

    // The next fight goes on while the boss comes again on another day.
    pass(24h);
    open();
    pass(24h);
    ann.exchange(Ask::openSociatyBoss(FIRST_BOSS));
    // Bob's fight belongs to the earlier boss. He therefore gets no rank with the newly opened
    // one, while the earlier ranking still sends its letters, which makes two for each.
    bob.exchange(PveBattleAction::skip());
    EXPECT_EQ(firstBoss(bob)->rank, 0);
    EXPECT_EQ(std::pair(lettersTo(ann, "首领排行奖励"), lettersTo(bob, "首领排行奖励")), std::pair(2, 2));
}

TEST_F(GuildLife, AllotNoMoreThanAKilledBossHasLeft) {
    ann.exchange(Ask::openSociatyBoss(FIRST_BOSS));
    // Strikes the raid directly, without waiting for the planned time or entering. Bob becomes the
    // only one who has fought, which decides below who may receive booty.
    boss().raid->strike(bob.visit(), INT_MAX);
    const auto allot = [&](int count, const std::string& to) {
        return refusalOf(ann, Ask::allotBossBooty(FIRST_BOSS, 1, count, to));
    };
    // The boss leaves 6 pieces of booty 1: 7 are too many, and after 6 have gone to Bob not even 1
    // is left. A negative count is refused as well and must not add to the rest. Ann gets none
    // because she dealt no damage.
    EXPECT_EQ(allot(7, bobId), Errors::SOCIATY_ALLOT_BOOTY_ERROR_1);
    EXPECT_EQ(allot(-1, bobId), Errors::SOCIATY_ALLOT_BOOTY_ERROR_1);
    EXPECT_EQ(allot(1, annId), Errors::SOCIATY_ALLOT_BOOTY_ERROR_2);
    EXPECT_EQ(allot(6, bobId), 0);
    EXPECT_EQ(allot(1, bobId), Errors::SOCIATY_ALLOT_BOOTY_ERROR_1);
    EXPECT_EQ(bob.visit().account().mails.front()->attachments.at(0)->count, 6);
}

TEST(GuildOfPeople, AllotsWhenAllHaveFought) {
    GatewayFixture server;
    OtherPlayer ann(server.gateway, "ann");
    server.gateway.command("set grade 20");
    ann.exchange(Ask::applyJoin("3002"));
    // Three seconds are enough for the guild to take Ann in and to plan its boss; ten more open
    // it.
    server.gateway.command("skip 3");
    ASSERT_EQ(firstBoss(ann)->state, Boss::SociatyBossState_Plan);
    server.gateway.command("skip 10");
    ASSERT_TRUE(ann.replyTo(PveBattleAction::enterSociatyBoss(FIRST_BOSS)));
    Realm& realm = server.gateway.realm();
    Guild& guild = ownGuild(ann.visit());
    Raid& raid = *bossOf(realm, guild, FIRST_BOSS).raid;
    // The person in charge strikes the last point while Ann is still fighting. The booty then has
    // to wait for her: no letter before her fight ends, at least one after it.
    raid.life = 1;
    raid.strike(*personInCharge(realm, guild), 1);
    ASSERT_EQ(firstBoss(ann)->state, Boss::SociatyBossState_Die);
    EXPECT_EQ(lettersTo(ann, "您分到了战利品"), 0);
    ann.exchange(PveBattleAction::skip());
    EXPECT_GT(lettersTo(ann, "您分到了战利品"), 0);
    EXPECT_FALSE(firstBoss(ann)->booty);
}

TEST(GuildOfPeople, AcceptsOpensAndAllotsAlsoAcrossRestarts) {
    TemporaryStorage disk;
    // Each session starts a gateway on the same folder and closes it on return, so the next one
    // knows only what was saved. The disk is declared outside and outlives them. Ann is destroyed
    // before the server she is connected to.
    const auto session = [&](const auto& play) {
        GatewayFixture server({.accounts = disk.path() / "practice"});
        OtherPlayer ann(server.gateway, "ann");
        play(server.gateway, ann);
    };
    session([](Gateway& gateway, OtherPlayer& ann) {
        gateway.command("set grade 20");
        ann.exchange(Ask::applyJoin("3002"));
    });
    session([](Gateway& gateway, OtherPlayer& ann) {
        // The application was sent in the session before, so it must have been saved while still
        // waiting for its answer.
        gateway.command("skip 3");
        ASSERT_EQ(firstBoss(ann)->state, Boss::SociatyBossState_Plan);
        bossOf(gateway.realm(), ownGuild(ann.visit()), FIRST_BOSS).raid->strike(ann.visit(), 1'000'000);
        gateway.command("skip 1");
    });
    session([](Gateway& gateway, OtherPlayer& ann) {
        // The strike was dealt before the restart; its ranking and booty letters are counted here,
        // where nobody has fought since.
        gateway.command("skip 1000");
        EXPECT_EQ(lettersTo(ann, "首领排行奖励"), 1);
        EXPECT_EQ(lettersTo(ann, "您分到了战利品"), 4);
        EXPECT_FALSE(firstBoss(ann)->booty);
    });
}

} // namespace
} // namespace zizod::practice
