/*
 * Tests the sign-in calendar against the practice server: claiming, making up for missed days, and
 * the turn of a day or month. The fixture opens it on day 3 with two days missed. The tests act by
 * taps, clock skips or account changes, then compare the server's requests, the reward records and
 * the pictures on the day's cell.
 */
#include "features/city/data/login_reward_data_manager.h"
#include "features/city/login_reward_win.h"
#include "features/city/open_city.h"
#include "features/player_fixture.h"
#include "features/shop/data/store_data.h"
#include "game/data/red_dots.h"
#include "practice/visit.h"
#include "shell/on.h"
#include "shell/records/player_info.h"

namespace zizod {
namespace {

/// The veteran's third day, the first two of which he has missed.
struct SignInCalendar : PlayerFixture {
    SignInCalendar() {
        openSignIn();
        comeToRest();
    }

    // Days count from 1 and the list from 0; at() throws for a day outside the list.
    static int statusOf(int day) { return LoginRewardDataManager::logonRewardDto()->rewards.at(day - 1)->rewardStatus; }
    static bool sees(const std::string& path) { return bool(search::first(path)); }
};

TEST_F(SignInCalendar, EachRewardIsClaimedOnceHoweverFastTheTaps) {
    EXPECT_TRUE(RedDots::lit(LabelDto::LabelEnum_SignIn));
    const Point today = centreOf(search::first("day3"));
    // No frame passes between the taps, so the later ones arrive before the first can be answered.
    for (int taps = 0; taps < 3; ++taps) {
        sendTouch(Phase::began, today);
        sendTouch(Phase::ended, today);
    }
    pass(1);
    comeToRest();
    EXPECT_EQ(timesAsked("/login/getLogonReward"), 1);
    EXPECT_FALSE(RedDots::lit(LabelDto::LabelEnum_SignIn));
    // The first share is taken and the second still waits for a high enough VIP level: 1 is too
    // low, 7 will do.
    EXPECT_EQ(statusOf(3), DayRewardDto::RewardStatus_VIP);
    EXPECT_FALSE(sees("day3/maskRect"));
    PlayerInfo::playerDto()->vipDto->id = 1;
    post(StoreData::VIP_UPDATE);
    EXPECT_TRUE(sees("day3/maskRect")) << "the second share is out of his reach";
    EXPECT_EQ(wordsIn("day3/vipTip"), "v1双倍");
    PlayerInfo::playerDto()->vipDto->id = 7;
    post(StoreData::VIP_UPDATE);
    comeToRest();

    tapOn("day3");
    pass(1);
    comeToRest();
    EXPECT_EQ(statusOf(3), DayRewardDto::RewardStatus_Collected);
    EXPECT_TRUE(sees("day3/gotRect"));
    tapAndWait("missBtn");
    tapAndWait("button0");
    EXPECT_EQ(wordsIn("missTxt"), "漏签0天");
    // Day 3 and the two days made up give 3; with none missed any more, the next tap must send no
    // request.
    EXPECT_TRUE(sees("~本月已累计签到3次"));
    tapOn("missBtn");
    EXPECT_EQ(timesAsked("/login/getAllMissReward"), 1);
}

TEST_F(SignInCalendar, WhoLeavesAtOnceHasClaimedAllTheSame) {
    tapOn("day3");
    // Closes the window before the answer has been waited for; the claim must still reach the
    // records.
    openedWindow<LoginRewardWin>()->close();
    comeToRest();
    EXPECT_EQ(statusOf(3), DayRewardDto::RewardStatus_VIP);
}

TEST_F(SignInCalendar, DaysAndMonthsTurnWhileItIsOpen) {
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(statusOf(3), DayRewardDto::RewardStatus_Miss);
    EXPECT_TRUE(sees("day4/effect"));
    // Moving the first day back by 26 turns day 4 into day 30, so the next skip passes the end of
    // the calendar and starts again at day 1.
    server.gateway.change([](practice::Visit& visit) { visit.account().firstDay -= 26; });
    console("skip 86400");
    comeToRest();
    EXPECT_EQ(wordsIn("missTxt"), "漏签0天");
    EXPECT_EQ(statusOf(1), DayRewardDto::RewardStatus_Enable);
}

TEST_F(SignInCalendar, ADayWithSeveralRewardsListsThem) {
    tapOn("day30");
    step();
    EXPECT_TRUE(sees("~x200"));
}

} // namespace
} // namespace zizod
