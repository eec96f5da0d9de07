/*
 * Keeps a sign-in calendar of thirty-day months that count from the account's own first day.
 * signIns yields the month's ledgers and clears them when a new month has begun, so the other
 * functions read them through it and not from the state directly. statusOf derives a day's status
 * from the ledgers and today's number. Signing in, making up and the second share each check that
 * status and then end in claim, which enters the days, gives the rewards and builds the reply.
 */
#include "connector/actions/login_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"

#include <algorithm>

namespace zizod::practice {
namespace {

using Day = DayRewardDto;

constexpr int DAYS_OF_MONTH = 30;

/// A month of the calendar begins with the account's first day, and then every thirty days.
struct SignInMonth : Record {
    // 0 until the first look, which matches no month and so makes signIns start one.
    int32_t month = 0; // from 1
    // Numbers of the days, 1 to 30, whose first share was taken, and of those whose second share
    // was.
    Many<int32_t> days, secondShares;
    RECORD(SignInMonth, Record, "practice.SignInMonth", month, days, secondShares)
};
SAVED_RECORDS(SignInMonth)

int today(const Visit& visit) { return (visit.dayNumber() - 1) % DAYS_OF_MONTH + 1; }

SignInMonth& signIns(Visit& visit) {
    auto& own = visit.state<SignInMonth>();
    // Day 30 is still month 1; day 31 is month 2, where today begins again at 1.
    const int month = (visit.dayNumber() - 1) / DAYS_OF_MONTH + 1;
    // Writes the new month and compares the old one in one step, so the ledgers are cleared once
    // when it changes.
    if (std::exchange(own.month, month) == month) return own;
    own.days.clear();
    own.secondShares.clear();
    return own;
}

/// The second share can be had on the day itself, once the first is taken.
int statusOf(Visit& visit, const Day& day) {
    const SignInMonth& own = signIns(visit);
    // The order of the tests matters: days to come are sorted out first, so an unsigned day below
    // is either today or missed.
    if (day.day > today(visit)) return Day::RewardStatus_Disable;
    if (!std::ranges::count(own.days, day.day))
        return day.day == today(visit) ? Day::RewardStatus_Enable : Day::RewardStatus_Miss;
    // A doubleVipLv of 0 means the day has no second share. The player's own VIP level isn't asked
    // here but in takeSecondShare, so the status can show a share that he can't have yet.
    const bool sharesLeft = day.doubleVipLv > 0 && !std::ranges::count(own.secondShares, day.day);
    return sharesLeft && day.day == today(visit) ? Day::RewardStatus_VIP : Day::RewardStatus_Collected;
}

/// With each day's present status.
Many<Ref<Day>> daysOf(Visit& visit) {
    const auto days = visit.world.list<Day>(visit.world.ready("/login/logonRewardDtos")["rewards"]);
    for (const auto& day : days) day->rewardStatus = statusOf(visit, *day);
    return days;
}

std::vector<Ref<Day>> missedDays(Visit& visit) {
    std::vector<Ref<Day>> missed = daysOf(visit);
    std::erase_if(missed, [](const auto& day) { return day->rewardStatus != Day::RewardStatus_Miss; });
    return missed;
}

// Must run after the ledgers have changed, as it counts them on the spot. Days that were made up
// count as rewarded.
template<class Reply> Ref<Reply> withCounts(Visit& visit, Ref<Reply> reply) {
    reply->rewardTimes = signIns(visit).days.size();
    reply->missTimes = missedDays(visit).size();
    return reply;
}

Many<Ref<DayStatus>> statusesOf(Visit& visit, const std::vector<Ref<Day>>& days) {
    Many<Ref<DayStatus>> statuses;
    for (const auto& day : days) {
        const auto status = make<DayStatus>();
        status->day = day->day;
        status->rewardStatus = statusOf(visit, *day);
        statuses.push_back(status);
    }
    return statuses;
}

Ref<LogonRewardDto> calendar(Visit& visit) {
    const auto reply = make<LogonRewardDto>();
    reply->curMonth = signIns(visit).month;
    reply->rewards = daysOf(visit);
    return withCounts(visit, reply);
}

Ref<LogonRewardStatusDto> statuses(Visit& visit) {
    const auto reply = make<LogonRewardStatusDto>();
    reply->curMonth = signIns(visit).month;
    reply->status = statusesOf(visit, daysOf(visit));
    return withCounts(visit, reply);
}

// ledger chooses which list of the month the days are entered in, so first and second shares run
// through the same steps. paid is what a payment returned, or null where nothing was paid.
Ref<GetLogonRewardDto> claim(Visit& visit, const std::vector<Ref<Day>>& days, Many<int32_t> SignInMonth::*ledger,
                             Ref<PetOrItemDto> paid = {}) {
    const auto reply = make<GetLogonRewardDto>();
    reply->petOrItemDto = paid;
    for (const auto& day : days) {
        (signIns(visit).*ledger).push_back(day->day);
        // The bundle is passed on from day to day, so the payment and the rewards end up in one
        // reply.
        reply->petOrItemDto = visit.give(Units(day->reward), reply->petOrItemDto);
    }
    // Worked out anew, because the rewardStatus within days dates from before the claim.
    reply->rewardDays = statusesOf(visit, days);
    return withCounts(visit, reply);
}

Ref<Day> dayNumbered(Visit& visit, int number) {
    return findOrRefuse(daysOf(visit), number, &Day::day, {Errors::PARAM_IS_NULL_OR_ERROR, "参数错误"});
}

Ref<GetLogonRewardDto> signIn(Visit& visit) {
    const auto day = dayNumbered(visit, today(visit));
    // Today can't be missed, so a status other than Enable means that the first share is taken.
    if (day->rewardStatus != Day::RewardStatus_Enable) throw Refusal(Errors::LOGON_REWARD_HAS_GET, "今天已经签到过了");
    return claim(visit, {day}, &SignInMonth::days);
}

Ref<GetLogonRewardDto> makeUp(Visit& visit, const std::vector<Ref<Day>>& days) {
    int diamonds = 0;
    for (const auto& day : days) diamonds += day->missPrice;
    // The sum for the whole list is paid before claim enters a day. Three days at 10 cost 30 at
    // once, and a refusal thrown by the payment would leave them all missed.
    return claim(visit, days, &SignInMonth::days, visit.pay(DIAMONDS, diamonds));
}

Ref<GetLogonRewardDto> makeUpDay(Visit& visit, int number) {
    const auto day = dayNumbered(visit, number);
    // Refuses today, days to come and days already taken alike, so a day can't be paid for twice.
    if (day->rewardStatus != Day::RewardStatus_Miss) throw Refusal(Errors::LOGON_REWARD_MISS_ERRO, "这一天没有漏签");
    return makeUp(visit, {day});
}

Ref<GetLogonRewardDto> makeUpAll(Visit& visit) {
    const auto missed = missedDays(visit);
    if (missed.empty()) throw Refusal(Errors::LOGON_REWARD_MISS_ERRO, "没有漏签的天数");
    return makeUp(visit, missed);
}

Ref<GetLogonRewardDto> takeSecondShare(Visit& visit, int number) {
    const auto day = dayNumbered(visit, number);
    // This status exists only on the day itself, after the first share and before the second, so
    // later days can't fetch it.
    if (day->rewardStatus != Day::RewardStatus_VIP) throw Refusal(Errors::LOGON_REWARD_VIP_ERRO, "双倍奖励不可领取");
    requireVip(visit, day->doubleVipLv);
    return claim(visit, {day}, &SignInMonth::secondShares);
}

// Looks at today alone: missed days that could be made up don't light the label.
bool maySignIn(Visit& visit) { return !std::ranges::count(signIns(visit).days, today(visit)); }

const Feature signInAnswers("sign-in", [](Answers& answers) {
    answers.on(LoginAction::logonRewardDtos, calendar);
    answers.on(LoginAction::logonRewardStatus, statuses);
    answers.on(LoginAction::getLogonReward, signIn);
    answers.on(LoginAction::getMissReward, makeUpDay);
    answers.on(LoginAction::getAllMissReward, makeUpAll);
    answers.on(LoginAction::getVipReward, takeSecondShare);
    answers.label(LabelDto::LabelEnum_SignIn, maySignIn);
});

} // namespace
} // namespace zizod::practice
