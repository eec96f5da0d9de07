/*
 * Lists the tabs of the activity hub, tells the player when another tier becomes claimable, and
 * holds helpers for statuses, lots and dates that activities share. The claimable tiers of the
 * tabs are gathered at login into the visit's live `Tiers`; after each change they are gathered
 * anew, and only what wasn't there before is pushed. The tab list and the label both ask
 * `hasReward`, so they follow the same rule.
 */
#include "practice/answers/activities/hub.h"

#include "connector/actions/party_action.h"
#include "messages/opening.h"
#include "practice/answers.h"
#include "practice/answers/channel.h"
#include "practice/answers/shop/top_up.h"
#include "practice/find_or_refuse.h"
#include "rules/states.h"

#include <set>

namespace zizod::practice {
namespace {

constexpr auto HUB_SEEN = "look at the activities";

/// The activities that reward payments.
constexpr int TOP_UPS[] = {PartyDto::PartyLogicType_OncePayment, PartyDto::PartyLogicType_HeapPayment,
                           PartyDto::PartyLogicType_DailyHeapPayment, PartyDto::PartyLogicType_SeriesPayment,
                           ActivityLogic::DOUBLE_DIAMONDS};

/// The activities and indexes of claimable tiers.
struct Tiers : std::set<std::pair<int, int>> {};

Tiers allClaimable(Visit& visit) {
    Tiers all;
    for (const Value& tab : visit.world.ready("/party/partyTypes").items())
        for (const int index : claimableTiers(visit, tab["partyId"].whole()))
            all.emplace(tab["partyId"].whole(), index);
    return all;
}

void announceNewTiers(Visit& visit) {
    // The exchange stores the fresh set and hands back the old one, so that both can be compared.
    // A tier that drops out and comes back is announced again.
    const Tiers told = std::exchange(visit.live<Tiers>(), allClaimable(visit));
    for (const auto& tier : visit.live<Tiers>()) {
        if (told.contains(tier)) continue;
        const auto news = make<PartyRewardNotify>();
        std::tie(news->partyId, news->index) = tier;
        visit.push(news);
    }
}

bool hasReward(Visit& visit, int partyType, int partyId) {
    switch (partyType) {
    case PartyTypeDto::PartyType_Bonfire: return staminaWaits(visit);
    case PartyTypeDto::PartyType_WorldBoon: return fundRewardWaits(visit);
    case PartyTypeDto::PartyType_FindAxe: return axeHuntWaits(visit);
    default: return !claimableTiers(visit, partyId).empty();
    }
}

bool anyTabHasReward(Visit& visit) {
    return std::ranges::any_of(visit.world.ready("/party/partyTypes").items(), [&](const Value& tab) {
        return hasReward(visit, tab["partyType"].whole(), tab["partyId"].whole());
    });
}

/// Who can't top up has nothing from what that leads to.
bool isOffered(Visit& visit, const PartyTypeDto& tab) {
    if (mayTopUp(visit)) return true;
    if (tab.partyType == PartyTypeDto::PartyType_VipWeek) return vipRow(visit).lv > 0;
    return !std::ranges::count(TOP_UPS, tab.logicId);
}

Ref<ListDto> listTabs(Visit& visit) {
    // Has to be read before the mark is set below, or no look would ever be the first.
    const bool firstLook = !visit.hasTaken(HUB_SEEN);
    if (firstLook) visit.account().taken.emplace_back(HUB_SEEN);
    auto tabs = visit.world.list<PartyTypeDto>(visit.world.ready("/party/partyTypes"));
    std::erase_if(tabs, [&](const auto& tab) { return !isOffered(visit, *tab); });
    for (const auto& tab : tabs) {
        tab->reward = hasReward(visit, tab->partyType, tab->partyId);
        // A tab keeps its written "new" mark on the first look and loses it on later ones.
        tab->newStatus &= firstLook;
    }
    return listOf(tabs);
}

const Feature activityHubAnswers("activity hub", [](Answers& answers) {
    answers.on(PartyAction::partyTypes, listTabs);
    answers.label(LabelDto::LabelEnum_Party, anyTabHasReward);
    // Tiers that wait at login are only stored; without this the first change would announce them
    // all as new.
    answers.when(Visit::logsIn, [](Visit& visit) { visit.live<Tiers>() = allClaimable(visit); });
    answers.when(Visit::changed, announceNewTiers);
});

} // namespace

bool lightsDot(const Visit& visit, int diamonds) { return visit.owned(DIAMONDS) >= diamonds; }

void requireClaimable(int status) {
    if (status == PartyUnitDto::RewardStatus_Collected) throw Refusal(Errors::PARTY_REWARD_HAS_REWARDED, "奖励已领取");
    if (status == PartyUnitDto::RewardStatus_Expire) throw Refusal(Errors::CREATE_SERVER_PARTY_END, "活动已结束");
    if (status != PartyUnitDto::RewardStatus_Enable) throw Refusal(Errors::PARTY_REWARD_NOT_ENABLE, "未达到领取条件");
}

int drawLot(Chance& chance, const Value& lots) {
    // With lots of 30 and 70, a draw of 30 leaves 0 and takes the first; a draw of 31 leaves 1,
    // then -69, and takes the second.
    int drawn = chance.between(1, 100);
    for (const Value& lot : lots.items())
        if ((drawn -= lot.items().front().whole()) <= 0) return lot.items().back().whole();
    // Lots that add up to 90 end here on a draw of 95, as 5 is left over.
    throw std::logic_error("the chances of some lots don't add up to 100");
}

Value tierWith(const Value& tiers, int index) {
    return findOrRefuse(tiers.items(), index, [](const Value& tier) { return tier["index"].whole(); },
                        {Errors::PARTY_REWARD_IS_NULL, "奖励不存在"});
}

int rewardStatus(bool claimed, bool reached) {
    // A claimed tier stays collected even when its condition no longer holds.
    if (claimed) return PartyUnitDto::RewardStatus_Collected;
    return reached ? PartyUnitDto::RewardStatus_Enable : PartyUnitDto::RewardStatus_Disable;
}

// Day 0 is 1970-1-1, the epoch of `sys_days`, and day 365 is 1971-1-1.
std::chrono::year_month_day dateOf(int day) { return std::chrono::sys_days(std::chrono::days(day)); }

} // namespace zizod::practice
