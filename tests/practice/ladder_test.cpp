/*
 * Checks the ladder of rivals: places change hands by fights, attempts are limited by day, and
 * rewards come by score and by rank. The veteran fights through requests, where one begins the
 * battle and another ends it. To start from a certain place, a test swaps players on the ladder
 * directly inside the realm.
 */
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/rival_action.h"
#include "practice/answers/arena/ladder.h"
#include "practice/realm_fixture.h"

namespace zizod {
namespace {

using namespace practice;

struct PracticeLadder : RealmFixture {
    PracticeLadder() { login(); }

    Ref<RivalDto> standing() { return replyTo(RivalAction::rival()); }
    // Asks for the rivals anew, since the list depends on the place, and takes the first. The
    // server accepts fights only against players it offers.
    std::string rivalId() { return standing()->competitor.at(0)->playerDto->id; }
    /// The veteran is far stronger than the ladder's end.
    void beat(const std::string& id) {
        // Starting a battle does not decide it; skipping plays it to its end, and only then can
        // the places change.
        replyTo(RivalAction::battle(id));
        exchange(PveBattleAction::skip());
    }
};

TEST_F(PracticeLadder, AWinAgainstABetterPlaceSwapsTheTwoAndBothLogIt) {
    OtherPlayer ann(gateway, "ann");
    // Below the needed grade there is no standing at all. With grade 10 Ann enters at the end, on
    // place 82.
    EXPECT_FALSE(ann.replyTo(RivalAction::rival()));
    gateway.command("for ann set grade 10");
    EXPECT_EQ(ann.replyTo(RivalAction::rival())->rank, 82);
    EXPECT_EQ(errorOf(RivalAction::battle(ann.visit().id())), Errors::RIVAL_NOT_ALLOWED_PLAYER);

    // The list counts from 0, so index 77 is place 78. Ann now stands where the veteran's first
    // rival is taken from.
    gateway.run([&](Realm& realm) { swapOnLadder(ann.visit(), *ladderOf(realm).at(77)); });
    beat(rivalId());
    EXPECT_EQ(standing()->rank, 78);
    const auto won = replyTo(RivalAction::battleLog())->itemsOf<RivalLogDto>().back();
    const auto lost = ann.replyTo(RivalAction::battleLog())->itemsOf<RivalLogDto>().at(0);
    EXPECT_EQ(std::tuple(won->competitorName, won->win, won->rankChange), std::tuple("ann", true, 0));
    // Ann falls from 78 to 81, the place the veteran came from. rankChange is no distance: three
    // places down are logged as 2.
    EXPECT_EQ(std::tuple(lost->rank, lost->win, lost->rankChange), std::tuple(81, false, 2));
}

TEST_F(PracticeLadder, TheFirstPlayerHasRivalsBelowHimAndKeepsHisPlaceWhenHeLoses) {
    gateway.run([&](Realm& realm) { swapOnLadder(visitOf("veteran"), *ladderOf(realm).at(0)); });
    EXPECT_EQ(standing()->competitor.size(), 5u);
    replyTo(RivalAction::battle(rivalId()));
    // Leaving the battle counts as a loss. He keeps the first place, and even the lost fight
    // brings 5 points.
    exchange(PveBattleAction::exitBattle());
    EXPECT_EQ(standing()->rank, 1);
    EXPECT_EQ(replyTo(RivalAction::scoreDto())->myScore, 5);
}

TEST_F(PracticeLadder, AttemptsRunOutAreBoughtAndComeBackWithTheDay) {
    // Attempts can be bought only after some are used, so this is refused at the start.
    EXPECT_EQ(errorOf(RivalAction::buyQuota()), Errors::RIVAL_QUOTA_IS_MAX);
    const int free = standing()->quota, diamonds = visitOf("veteran").owned(DIAMONDS);
    // Beginning a battle is enough to use an attempt; none of these is played to its end.
    for (int i = 0; i < free; ++i) replyTo(RivalAction::battle(rivalId()));
    EXPECT_EQ(errorOf(RivalAction::battle(rivalId())), Errors::RIVAL_NOT_ENOUGH_QUOTA);
    // The quota grows from 0 to 1 and 2, while the price rises from 10 to 20 diamonds, 30
    // together.
    for (const int bought : {1, 2}) EXPECT_EQ(replyTo(RivalAction::buyQuota())->quota, bought);
    EXPECT_EQ(visitOf("veteran").owned(DIAMONDS), diamonds - 10 - 20);
    skip(24h);
    EXPECT_EQ(standing()->quota, free);
}

TEST_F(PracticeLadder, AScoreRewardIsPaidOnceAndTheRankByMailAtNine) {
    EXPECT_EQ(errorOf(RivalAction::getScoreReward(1)), Errors::RIVAL_SCORE_NOT_ENOUGH);
    // One win gives enough points for the first reward, which was refused just before and can be
    // taken once.
    beat(rivalId());
    EXPECT_EQ(errorOf(RivalAction::getScoreReward(1)), 0);
    EXPECT_EQ(errorOf(RivalAction::getScoreReward(1)), Errors::GET_SCORE_REWARD_REPEAT);

    // Long enough to pass nine o'clock, when the letter is sent. It names place 78, which the
    // veteran took by his win.
    skip(11h + 1min);
    const auto letter = visitOf("veteran").account().mails.front();
    EXPECT_THAT(letter->context, testing::HasSubstr("第78名"));
    EXPECT_EQ(letter->attachments.at(0)->count, 220);
}

} // namespace
} // namespace zizod
