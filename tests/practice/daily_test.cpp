/*
 * Follows what an account may do once a day, once a week or once ever, and the numbers that others
 * see of it. Most tests log in a novice, send requests, move the clock over midnight and compare
 * the replies with his account. Gateway commands set his diamonds or top him up, so that a refusal
 * has a single cause. The last test drains a table of allowances on eight days in a row, refilling
 * the purse before every request.
 */
#include "practice/realm_fixture.h"

#include "connector/actions/dovrel_action.h"
#include "connector/actions/login_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/player_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/rival_action.h"
#include "connector/actions/sns_action.h"
#include "connector/actions/sociaty_action.h"
#include "connector/actions/store_action.h"

namespace zizod {
namespace {

using namespace std::chrono_literals;
using practice::Errors;
using testing::ElementsAre;
using Day = DayRewardDto;

struct Daily : RealmFixture {
    Daily() { login("novice"); }

    practice::Visit& novice() { return visitOf("novice"); }
    void command(const std::string& line) {
        gateway.command(line);
        // Lets what the command sets off arrive before the next check.
        settle();
    }
    // Days are counted from 1, the list from 0.
    int statusOf(int day) { return replyTo(LoginAction::logonRewardStatus())->status.at(day - 1)->rewardStatus; }
};

TEST_F(Daily, ADayIsSignedOnceAndMissedOnesAreMadeUp) {
    EXPECT_EQ(replyTo(LoginAction::getLogonReward())->rewardTimes, 1);
    EXPECT_EQ(errorOf(LoginAction::getLogonReward()), Errors::LOGON_REWARD_HAS_GET);
    // Day 1 is already signed and so isn't a missed one, and day 31 lies outside a month of 30
    // days. With nothing missed, making up all of them is an error too.
    EXPECT_EQ(errorOf(LoginAction::getMissReward(1)), Errors::LOGON_REWARD_MISS_ERRO);
    EXPECT_EQ(errorOf(LoginAction::getMissReward(31)), Errors::PARAM_IS_NULL_OR_ERROR);
    EXPECT_EQ(errorOf(LoginAction::getAllMissReward()), Errors::LOGON_REWARD_MISS_ERRO);

    // It is now day 4. Days 2 and 3 are missed, and day 4 itself can still be signed in the
    // ordinary way.
    skip(72h);
    const int diamonds = novice().player().point;
    const auto makeUp = replyTo(LoginAction::getMissReward(2));
    EXPECT_EQ(novice().player().point, diamonds - 10);
    // Day 1 and the one made up count as signed, which leaves day 3 missing.
    EXPECT_EQ(std::pair(makeUp->rewardTimes, makeUp->missTimes), std::pair(2, 1));
    EXPECT_EQ(makeUp->petOrItemDto->addPackUnit.at(0)->staticId, 40011);
    // One missed day costs 10 diamonds, so 9 are refused and 10 are just enough.
    command("set point 9");
    EXPECT_EQ(errorOf(LoginAction::getAllMissReward()), Errors::POINT_NOT_ENOUGH);
    command("set point 10");
    EXPECT_EQ(replyTo(LoginAction::getAllMissReward())->missTimes, 0);
    EXPECT_EQ(statusOf(3), Day::RewardStatus_Collected);
    EXPECT_EQ(statusOf(4), Day::RewardStatus_Enable);
    EXPECT_EQ(statusOf(5), Day::RewardStatus_Disable);

    // Moving the first day back by 26 turns day 4 into day 30. The next 24 hours bring day 31,
    // which is the first day of the second month, with nothing signed or missed yet.
    novice().account().firstDay -= 26;
    skip(24h);
    const auto nextMonth = replyTo(LoginAction::logonRewardDtos());
    EXPECT_EQ(std::tuple(nextMonth->curMonth, nextMonth->rewardTimes, nextMonth->missTimes), std::tuple(2, 0, 0));
    EXPECT_EQ(nextMonth->rewards.at(0)->rewardStatus, Day::RewardStatus_Enable);
}

TEST_F(Daily, ASecondShareWaitsUntilMidnightForTheVipLevel) {
    skip(48h);
    // The second share can't be had before the ordinary one is signed for. After that the day
    // stands at VIP until the level suffices.
    EXPECT_EQ(errorOf(LoginAction::getVipReward(3)), Errors::LOGON_REWARD_VIP_ERRO);
    EXPECT_EQ(replyTo(LoginAction::getLogonReward())->rewardDays.at(0)->rewardStatus, Day::RewardStatus_VIP);
    EXPECT_EQ(errorOf(LoginAction::getVipReward(3)), Errors::VIP_LEVEL_LOW);
    command("topup 201");
    // Still 1, because the second share of a day doesn't count as another sign-in.
    EXPECT_EQ(replyTo(LoginAction::getVipReward(3))->rewardTimes, 1);
    EXPECT_EQ(errorOf(LoginAction::getVipReward(3)), Errors::LOGON_REWARD_VIP_ERRO);

    skip(48h);
    replyTo(LoginAction::getLogonReward());
    skip(24h);
    // Day 5 was signed without a request for a second share, and after midnight it reads as
    // collected.
    EXPECT_EQ(statusOf(5), Day::RewardStatus_Collected);
}

TEST_F(Daily, AlchemyBeginsFreeAndEndsWithTheQuota) {
    const int diamonds = novice().player().point;
    for (int use = 0; use < 4; ++use) {
        // The gold is read before the request because the two variables are initialised from left
        // to right. The other way round, the sum below would count the gain twice.
        const int gold = novice().player().money, made = replyTo(PartyAction::getAlchemy())->rewardMoney;
        EXPECT_EQ(novice().player().money, gold + made);
        EXPECT_EQ(made % replyTo(PartyAction::alchemyDto())->addMoney, 0);
        // The first use is free and the others cost 20 each, so the fourth leaves him 60 diamonds
        // poorer.
        EXPECT_EQ(novice().player().point, diamonds - 20 * use);
    }
    EXPECT_EQ(errorOf(PartyAction::getAlchemy()), Errors::DAY_ALCHEMY_MAX);
    command("topup 201");
    // The top-up raises the quota from 4 to 5, and the extra use is there at once on the same day.
    EXPECT_EQ(replyTo(PartyAction::alchemyDto())->alchemyMax, 5);
    EXPECT_EQ(errorOf(PartyAction::getAlchemy()), 0);
}

TEST_F(Daily, TheLeaderboardMergesAccountsIntoThePeople) {
    // 3100 wins put him second on a board of 50 rows. His row is merged in with rank and nickname,
    // while the account id is left empty.
    gateway.change([](practice::Visit& visit) { visit.happened(practice::Event::rivalWin, 3100); });
    const auto board = replyTo(PlayerAction::leaderBoard());
    EXPECT_EQ(board->myRivalWinRank, 2);
    ASSERT_EQ(board->topRivalWin.size(), 50u);
    const auto row = board->topRivalWin[1];
    EXPECT_EQ(std::tuple(row->playerDto->nickname, row->amount, row->rank), std::tuple("novice", 3100, 2));
    EXPECT_EQ(row->playerDto->accountId, "");
    // 0 stands for no rank. He keeps it even after a first win there.
    EXPECT_EQ(board->myPvpMatchWinRank, 0);

    gateway.change([](practice::Visit& visit) { visit.happened(practice::Event::matchWin); });
    EXPECT_EQ(replyTo(PlayerAction::leaderBoard())->myPvpMatchWinRank, 0) << "most people's numbers aren't written";
}

TEST_F(Daily, ANewNameCostsAndIsHeardByOthers) {
    // She is needed twice: her name is one that is already taken, and later she looks at the
    // novice from outside.
    OtherPlayer ann(gateway, "ann");
    const int price = novice().config().CHANGE_NICK_NAME_NEED_POINT;
    // He gets exactly the price. If a refused name cost anything, the balance would show it, and
    // the second change has nothing left to pay with.
    command("set point " + std::to_string(price));
    for (const char* refused : {"abc", "一二三四五六七八", "ann", "官方客服"})
        EXPECT_NE(errorOf(PlayerAction::changeNickName(refused)), 0) << refused;
    EXPECT_EQ(novice().player().point, price);
    EXPECT_EQ(errorOf(PlayerAction::changeNickName("新月")), 0);
    EXPECT_EQ(novice().player().point, 0);
    EXPECT_EQ(errorOf(PlayerAction::changeNickName("满月")), Errors::POINT_NOT_ENOUGH);
    const auto card = ann.replyTo(PlayerAction::getBattleTarget(0, novice().id(), 0));
    EXPECT_EQ(card->battleMemberDto->name, "新月");
}

enum class Renewed { daily, weekly, never };

/// How often something can be had until it is refused.
struct Allowance {
    const char* name;
    // How many requests succeed in one period before the first refusal.
    int times;
    Renewed renewed;
    // A function and not a finished request, because some have to prepare something for every try,
    // such as buying an attempt or looking up the current rival.
    std::function<GeneralRequest()> request;
};

using EightDays = RealmFixture;

TEST_F(EightDays, RenewWhatIsDailyAndWeeklyAndNothingElse) {
    constexpr int ELITE = 20101, TREASURY = 1003, WORLD_BOSS = 2000;
    login();
    gateway.command("set is_zelt_vip true");
    const auto rival = [&] { return replyTo(RivalAction::rival())->competitor.at(0)->playerDto->id; };
    const Allowance allowances[] = {
        {"stamina", 8, Renewed::daily, [] { return StoreAction::buyStrength(); }},
        {"elite stage, with bought attempts", 7, Renewed::daily,
         [&] {
             // The reply is ignored on purpose: a purchase is refused while attempts are left. The
             // 7 are three attempts of the day and four bought ones.
             exchange(PveBattleAction::buyBossInsttanceTimes(ELITE));
             return PveBattleAction::clearInstance(ELITE, 1);
         }},
        {"activity instance, with bought attempts", 5, Renewed::daily,
         [&] {
             exchange(PartyAction::partyInstanceDeplete(TREASURY, 2));
             return PveBattleAction::clearPartyInstance(TREASURY, 1);
         }},
        {"inspiration", 1, Renewed::daily, [] { return PartyAction::inspire(WORLD_BOSS); }},
        {"ladder", 7, Renewed::daily, [&] { return RivalAction::battle(rival()); }},
        {"ladder attempts", 7, Renewed::daily, [] { return RivalAction::buyQuota(); }},
        {"alchemy", 21, Renewed::daily, [] { return PartyAction::getAlchemy(); }},
        {"stamina for a friend", 1, Renewed::daily, [] { return SnsAction::presentStrength("2011"); }},
        {"drink", 3, Renewed::daily, [] { return SociatyAction::drink(1); }},
        {"member's gift", 1, Renewed::daily, [] { return DovrelAction::getDaliyReward(1); }},
        {"sign-in", 1, Renewed::daily, [] { return LoginAction::getLogonReward(); }},
        {"weekly pack", 1, Renewed::weekly, [] { return PartyAction::getVipWeekReward(1); }},
        {"newcomer's gift", 1, Renewed::never, [] { return DovrelAction::getActiveReward(); }},
    };
    for (int day = 1; day <= 8; ++day, skip(24h)) {
        // Day 5 of the run is the one on which the weekly pack comes back.
        const bool sunday = day == 5;
        for (const auto& [name, times, renewed, request] : allowances) {
            // Starts at -1 and is raised before each request, so a refusal of the very first one
            // gives 0. The limit of 50 ends the loop if something is never refused.
            int had = -1;
            do {
                ++had;
                // Gold, diamonds and stamina are filled up before each request, so that a refusal
                // comes from the allowance and not from an empty purse.
                gateway.change([](practice::Visit& visit) {
                    visit.player().point = visit.player().money = 10'000'000;
                    visit.player().strength = 50;
                });
            } while (had < 50 && errorOf(request()) == 0);
            // On day 1 everything is still to be had, even what is never renewed. The weekly pack
            // is expected on days 1 and 5, the newcomer's gift on day 1 alone.
            const bool renews = renewed == Renewed::daily || day == 1 || (renewed == Renewed::weekly && sunday);
            EXPECT_EQ(had, renews ? times : 0) << name << " on day " << day;
        }
    }
}

} // namespace
} // namespace zizod
