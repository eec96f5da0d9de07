#pragma once

#include "practice/chance.h"
#include "practice/visit.h"

#include <chrono>

/// What the tabs of the activity hub share, and what its list asks of each.
namespace zizod::practice {

bool staminaWaits(Visit& visit);
bool fundRewardWaits(Visit& visit);
bool axeHuntWaits(Visit& visit);
/// The indexes of a reward-row activity's tiers that he can claim now.
std::vector<int> claimableTiers(Visit& visit, int partyId);

/// What costs diamonds lights a red dot only for who has them.
bool lightsDot(const Visit& visit, int diamonds);

/// Refuses unless the `RewardStatus_` is "claimable".
void requireClaimable(int status);
/// The tier with this index; there has to be one.
Value tierWith(const Value& tiers, int index);
int rewardStatus(bool claimed, bool reached);

/// Each lot is its chance in 100 and a number, and that number is drawn.
int drawLot(Chance& chance, const Value& lots);

/// The date of one of the clock's days.
std::chrono::year_month_day dateOf(int day);

/// A dated activity runs through this year and the next.
template<class Activity> void renewDates(Activity& activity, const Clock& clock) {
    if (activity.beginDate.empty()) return;
    const int year = int(dateOf(clock.day()).year());
    activity.beginDate = std::to_string(year) + "-1-1";
    activity.endDate = std::to_string(year + 1) + "-12-31";
}

} // namespace zizod::practice
