/*
 * Works out which reward tiers of an activity a player has reached and claimed, and pays them out.
 * `note` turns logins and top-ups into saved records; an `Activity` is built for each request,
 * measures the player's figure once from records, counts or rankings, and gives each tier its
 * status. Claims are kept as keys in a record for the day, for the week or for good.
 * `claimableTiers` applies the same rule for the hub, so its marks and a claim agree.
 */
#include "connector/actions/party_action.h"
#include "practice/answers.h"
#include "practice/answers/activities/hub.h"
#include "practice/answers/progress.h"
#include "practice/answers/rankings.h"

namespace zizod::practice {
namespace {

/// Kept for good, for the day or for the week, as often as an activity begins anew.
struct TiersClaimed : Record {
    // Each key is the activity's id and the tier's index, such as "12/3".
    Many<std::string> keys;
    RECORD(TiersClaimed, Record, "practice.TiersClaimed", keys)
};
struct TopUpHabit : Record {
    int32_t largest = 0, lastDay = 0, daysInARow = 0, mostDaysInARow = 0;
    RECORD(TopUpHabit, Record, "practice.TopUpHabit", largest, lastDay, daysInARow, mostDaysInARow)
};
struct DaysPresent : Record {
    Many<int32_t> days; // the clock's
    RECORD(DaysPresent, Record, "practice.DaysPresent", days)
};
SAVED_RECORDS(TiersClaimed, TopUpHabit, DaysPresent)

constexpr int SINGLE_TOP_UP = PartyDto::PartyLogicType_OncePayment, ALL_TOP_UPS = PartyDto::PartyLogicType_HeapPayment,
              DAILY_TOP_UPS = PartyDto::PartyLogicType_DailyHeapPayment,
              TOP_UP_DAYS = PartyDto::PartyLogicType_SeriesPayment, WEEKDAYS = PartyDto::PartyLogicType_LogonWeek,
              HOLIDAYS = PartyDto::PartyLogicType_LogonDate, LEVELS = PartyDto::PartyLogicType_UpgradePlayer;

// Being in this map also decides how an activity works: its figure is a place, its claims last a
// week and one claim uses up all its tiers.
const std::map<int, Ranking> RANKINGS = {{PartyDto::PartyLogicType_TopCapability, Ranking::power},
                                         {PartyDto::PartyLogicType_TopRivalWin, Ranking::rivalWins},
                                         {PartyDto::PartyLogicType_TopPvpMatchWin, Ranking::matchWins}};

/// Dates are written as 20261225.
int dayOfDate(int date) {
    using namespace std::chrono;
    // 20261225 gives 2026, then 202612 % 100 = 12, then 25; the result counts days from 1970-1-1.
    return sys_days(year(date / 10000) / (date / 100 % 100) / (date % 100)).time_since_epoch().count();
}

int dateNumber(int day) {
    const auto date = dateOf(day);
    return int(date.year()) * 10000 + unsigned(date.month()) * 100 + unsigned(date.day());
}

void note(Visit& visit, Event event, int number) {
    const int today = visit.account().day;
    if (event == Event::login) visit.state<DaysPresent>().days.push_back(today);
    if (event != Event::topup) return;
    auto& habit = visit.state<TopUpHabit>();
    habit.largest = std::max(habit.largest, number);
    // A second top-up on the same day leaves the run alone. With `lastDay` 100, day 101 lengthens
    // it and day 103 starts again at 1. `lastDay` is updated only afterwards, as this still needs
    // the old one.
    if (habit.lastDay != today) habit.daysInARow = habit.lastDay == today - 1 ? habit.daysInARow + 1 : 1;
    habit.lastDay = today;
    habit.mostDaysInARow = std::max(habit.mostDaysInARow, habit.daysInARow);
}

/// One reward-row activity as it stands for one player. An unknown one has no tiers.
class Activity {
public:
    // `measure()` reads `visit_` and `logic_`, so `sum_` has to stay declared after them.
    Activity(Visit& visit, int id)
        : written(visit.world.ready("/party/partyDto")[std::to_string(id)]), visit_(visit),
          logic_(written["logic"].whole()), sum_(measure()) {}

    int status(const Value& tier) const {
        const bool claimed = std::ranges::count(claims(), keyOf(tier)), reached = reaches(tier);
        // In a ranking only one tier can be claimed a week, so the others turn disabled once one
        // is taken.
        if (RANKINGS.contains(logic_) && !claimed) return rewardStatus(false, reached && !claimedAny());
        return rewardStatus(claimed, reached);
    }
    bool mayClaim(const Value& tier) const { return status(tier) == WorldBoonRewardDto::RewardStatus_Enable; }
    void claim(const Value& tier) const { claims().push_back(keyOf(tier)); }

    void fill(PartyRewardDto& row, const Value& tier) const {
        row.canReward = mayClaim(tier);
        row.finish = status(tier) == WorldBoonRewardDto::RewardStatus_Collected;
        // A reached tier shows its need as the sum: with a need of 5 and a figure of 8 the row
        // says 5.
        row.sum = reaches(tier) ? row.conditions[0] : sum_;
        // Comes last because the sum above still reads the written condition.
        if (logic_ == HOLIDAYS) row.conditions[0] = dateNumber(holiday(tier));
    }

    const Value& written;

private:
    int measure() const {
        const auto& habit = visit_.state<TopUpHabit>();
        switch (logic_) {
        case SINGLE_TOP_UP: return habit.largest;
        case ALL_TOP_UPS: return countOf(visit_, Event::topup);
        case DAILY_TOP_UPS: return countOf(visit_, Event::topup, Since::today);
        // The run counts while the last top-up was today or yesterday, as today's may still come.
        case TOP_UP_DAYS: return habit.lastDay >= visit_.account().day - 1 ? habit.daysInARow : 0;
        case LEVELS: return visit_.player().grade;
        default: return RANKINGS.contains(logic_) ? placeIn(visit_, RANKINGS.at(logic_)) : 0;
        }
    }

    bool reaches(const Value& tier) const {
        const int need = needOf(tier);
        // The first condition is the lowest place and the last the best: 10 and 4 reward places 4
        // to 10.
        if (RANKINGS.contains(logic_)) return sum_ >= tier["conditions"].items().back().whole() && sum_ <= need;
        switch (logic_) {
        case WEEKDAYS: return wasPresent(dayOfThisWeek(need));
        case HOLIDAYS: return wasPresent(holiday(tier));
        // Takes the longest run, so a tier once reached stays reached when the run breaks.
        case TOP_UP_DAYS: return visit_.state<TopUpHabit>().mostDaysInARow >= need;
        default: return sum_ >= need;
        }
    }

    static int needOf(const Value& tier) { return tier["conditions"].items().front().whole(); }

    /// Monday is 1. Sunday, which is 7, begins the week.
    int dayOfThisWeek(int weekday) const {
        const int today = visit_.account().day;
        // On a Wednesday the subtraction leads back 3 days to Sunday; Monday is then 1 day on, and
        // 7 % 7 = 0 is that Sunday itself.
        return today - int(std::chrono::weekday(dateOf(today)).c_encoding()) + weekday % 7;
    }

    /// The written dates move, so that the first is the account's first day.
    int holiday(const Value& tier) const {
        // With a first written date of 20261225 and a first day of 100, the tier of 20261227 falls
        // on day 102.
        return visit_.account().firstDay + dayOfDate(needOf(tier)) -
               dayOfDate(needOf(written["rewards"].items().front()));
    }

    bool wasPresent(int day) const { return std::ranges::count(visit_.state<DaysPresent>().days, day); }

    Many<std::string>& claims() const {
        if (logic_ == DAILY_TOP_UPS) return visit_.today<TiersClaimed>().keys;
        if (logic_ == WEEKDAYS || RANKINGS.contains(logic_)) return visit_.thisWeek<TiersClaimed>().keys;
        return visit_.state<TiersClaimed>().keys;
    }

    // The slash keeps activity 1 from matching the keys of activity 12.
    std::string prefix() const { return written["id"].toText() + "/"; }
    std::string keyOf(const Value& tier) const { return prefix() + tier["index"].toText(); }
    bool claimedAny() const {
        return std::ranges::any_of(claims(), [&](const auto& key) { return key.starts_with(prefix()); });
    }

    Visit& visit_;
    int logic_, sum_;
};

Ref<PartyDto> activityWith(Visit& visit, int id) {
    const Activity activity(visit, id);
    if (activity.written.isNone()) throw Refusal(Errors::PARTY_IS_NULL, "活动不存在");
    const auto reply = visit.world.record<PartyDto>(activity.written);
    for (size_t i = 0; i < reply->rewards.size(); ++i)
        activity.fill(*reply->rewards[i], activity.written["rewards"][i]);
    renewDates(*reply, visit.realm.clock);
    return reply;
}

Ref<GetPartyRewardDto> claimTier(Visit& visit, int id, int index) {
    const Activity activity(visit, id);
    // An unknown activity has no tiers and is refused here.
    const Value tier = tierWith(activity.written["rewards"], index);
    requireClaimable(activity.status(tier));
    activity.claim(tier);
    const auto reply = make<GetPartyRewardDto>();
    reply->petOrItemDto = visit.give(visit.world.list<PackUnitDto>(tier["rewards"]));
    return reply;
}

const Feature activityTierAnswers("activity tiers", [](Answers& answers) {
    answers.on(PartyAction::partyDto, activityWith);
    answers.on(PartyAction::getPartyReward, claimTier);
    answers.onEvent(note);
});

} // namespace

std::vector<int> claimableTiers(Visit& visit, int partyId) {
    const Activity activity(visit, partyId);
    std::vector<int> indexes;
    for (const Value& tier : activity.written["rewards"].items())
        if (activity.mayClaim(tier)) indexes.push_back(tier["index"].whole());
    return indexes;
}

} // namespace zizod::practice
