/*
 * Keeps the hub's tabs with what their pages have fetched, and derives the red dots from it.
 * Replies for the bonfire, the fund and the hunt are stored first, then announced by their event,
 * and then passed to `mark`, which writes the tab's `reward`, adjusts the hub's dot and posts
 * `TAB_MARKED`. The bonfire and the hunt have session records of their own, each with an `Upkeep`
 * that holds its request. Tabs have to be listed before a page's dot can be written to one.
 */
#include "features/activities/data/hub_data.h"

#include "base/local_time.h"
#include "base/text.h"
#include "connector/actions/party_action.h"
#include "game/data/fetched.h"
#include "game/data/red_dots.h"
#include "game/price.h"
#include "rules/states.h"
#include "shell/gettext.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/session.h"

#include <algorithm>

namespace zizod {
namespace {

using Tier = WorldBoonRewardDto;

struct Hub {
    std::vector<Ref<PartyTypeDto>> tabs;
    Ref<WorldBoonDto> fund;
    Ref<VipWeekDto> week;
    Remaining weekTime;
};

/// By the device's clock. What the page calls the next meal changes only when the last minute of the former is over.
int secondsToNextMealTime() {
    const std::tm now = localTime(Loop::get().date());
    const int second = (now.tm_hour * 60 + now.tm_min) * 60 + now.tm_sec;
    // Midnight is the fallback: when no turn is left today, the count ends with the day and is
    // then reckoned anew.
    int next = 24 * 60 * 60;
    // Both separators count alike, so beginnings and ends of meals are treated the same way. An
    // entry that doesn't give exactly two numbers is skipped.
    for (const std::string& time : split(replaced(GameInfo::config().BONFIRE_PARTY_VAR, "|", ","), ',')) {
        const auto parts = wholeNumbers(time, ':');
        if (parts.size() != 2) continue;
        const int minute = parts[0] * 60 + parts[1];
        // Each time gives two turns, its minute and the one after. "12:00" gives 43200 and 43260;
        // at second 43210 the next turn is 43260, so 50 seconds are left. A turn that falls on the
        // present second doesn't count, or the result would be 0 and the bonfire over again at
        // once.
        for (const int turn : {60 * minute, 60 * minute + 60})
            if (turn > second) next = std::min(next, turn);
    }
    return next - second;
}

struct Bonfire {
    void keep(const Ref<BonfireInfoDto>& reply);

    Ref<BonfireInfoDto> info;
    Remaining untilMealTime;
    // The callbacks hold `this`, so the record must stay where it was made; a copy's callbacks
    // would still work on the old one. `isOver` asks for `info` first because no countdown has
    // been set before the first reply.
    Upkeep<BonfireInfoDto> upkeep{{.request = PartyAction::bonfireInfo(),
                                   .keep = [this](const auto& reply) { keep(reply); },
                                   .isOver = [this] { return info && untilMealTime.left() == 0; }}};
};

Hub& hub() { return Session::get<Hub>(); }

Ref<PartyTypeDto> fixedTab(int partyType) { return firstWith(hub().tabs, &PartyTypeDto::partyType, partyType); }

/// What a try costs decides about the tab's dot, so it is fetched as soon as there is a tab.
struct AxeHunt {
    Ref<FindAxeDto> info;
    // `keepTabs` clears `info`, which makes the hunt count as over. It is needed only while its
    // tab is listed.
    Upkeep<FindAxeDto> upkeep{{.request = PartyAction::findAxeDto(),
                               .keep = [](const auto& hunt) { HubData::findAxeDto(hunt); },
                               .isOver = [this] { return !info; },
                               .isNeeded = [] { return bool(fixedTab(PartyTypeDto::PartyType_FindAxe)); }}};
};

AxeHunt& heldHunt() { return Session::get<AxeHunt>(); }
Bonfire& heldBonfire() { return Session::get<Bonfire>(); }

// The new value is written before the tabs are searched, so a tab going out no longer counts
// itself: the hub's dot stays lit only if another tab has a reward. A tab that was dark already
// leaves the hub's dot alone. Without a tab, a reward still lights it.
void mark(const Ref<PartyTypeDto>& tab, bool reward) {
    const bool goesOut = tab && std::exchange(tab->reward, reward) && !reward;
    // Where nothing goes out, the server knows better what else waits.
    if (reward || goesOut)
        RedDots::set(LabelDto::LabelEnum_Party, reward || std::ranges::any_of(hub().tabs, &PartyTypeDto::reward));
    post(HubData::TAB_MARKED);
}

void markFixedTab(int partyType, bool reward) { mark(fixedTab(partyType), reward); }

void Bonfire::keep(const Ref<BonfireInfoDto>& reply) {
    info = reply;
    // The countdown has to be set anew with each reply; left at 0, it would keep the bonfire over.
    untilMealTime = {secondsToNextMealTime()};
    post(HubData::BONFIRE_UPDATE);
    markFixedTab(PartyTypeDto::PartyType_Bonfire, info->flag == MealState::READY || info->missBonfireStrength != 0);
}

// Missing tiers go first, because the sorting reads each one. Enable gives (false, true), Disable
// (true, false) and any other status (true, true), which yields that order; within a status the
// lower limit leads.
void sortTiers(Many<Ref<Tier>>& tiers) {
    tiers = present(tiers);
    std::ranges::stable_sort(tiers, {}, [](const auto& tier) {
        return std::tuple(tier->status != Tier::RewardStatus_Enable, tier->status != Tier::RewardStatus_Disable,
                          tier->limit);
    });
}

// Only 0 means that no tries are left; a negative count passes as well.
bool huntWaits(const FindAxeDto& hunt) { return hunt.lastTimes != 0 && affordable(diamonds(hunt.rewardMix)); }

bool hasClaimable(Many<Ref<Tier>> WorldBoonDto::*tiers) {
    return hub().fund && firstWith((*hub().fund).*tiers, &Tier::status, Tier::RewardStatus_Enable);
}

} // namespace

std::vector<Ref<PartyTypeDto>> HubData::tabs() { return hub().tabs; }

// A fresh `Hub` drops the fund, the week and its time along with the tabs. The hunt is held apart
// and has to be cleared separately.
void HubData::keepTabs(const ListDto& list) {
    hub() = {.tabs = list.itemsOf<PartyTypeDto>()};
    std::ranges::stable_sort(hub().tabs, {}, &PartyTypeDto::index);
    heldHunt().info = nullptr;
}

void HubData::markTab(int partyId, bool reward) {
    mark(firstWith(hub().tabs, &PartyTypeDto::partyId, partyId), reward);
}

Ref<BonfireInfoDto> HubData::bonfire() { return heldBonfire().info; }

void HubData::askForBonfire() { heldBonfire().upkeep.fetch("体力恢复"); }

Ref<WorldBoonDto> HubData::crowdfundingDatas() { return hub().fund; }

// Null leaves the former fund in place. The new one must be stored before the tab is marked, as
// both tips read it from the hub.
void HubData::crowdfundingDatas(Ref<WorldBoonDto> fund) {
    if (!fund) return;
    sortTiers(fund->fundRewards);
    sortTiers(fund->worldBoonRewards);
    hub().fund = fund;
    post(CROWDFUNDINGDATAS_UPDATE);
    markFixedTab(PartyTypeDto::PartyType_WorldBoon, hasCrowdfundingBuyTip() || hasCrowdfundingRewardTip());
}

bool HubData::hasCrowdfundingBuyTip() { return hasClaimable(&WorldBoonDto::fundRewards); }

bool HubData::hasCrowdfundingRewardTip() { return hasClaimable(&WorldBoonDto::worldBoonRewards); }

void HubData::askForHunt() { heldHunt().upkeep.fetch(gettext("樵夫寻斧")); }

Ref<FindAxeDto> HubData::findAxeDto() { return heldHunt().info; }

void HubData::findAxeDto(Ref<FindAxeDto> hunt) {
    if (!hunt) return;
    heldHunt().info = hunt;
    post(ACTIVITYAXE_UPDATE);
    markFixedTab(PartyTypeDto::PartyType_FindAxe, huntWaits(*hunt));
}

void HubData::wealthChanged() {
    const auto tab = fixedTab(PartyTypeDto::PartyType_FindAxe);
    if (!tab || !findAxeDto()) return;
    // Written directly and not through `mark`, so that a dot going out here leaves the hub's as it
    // is.
    tab->reward = huntWaits(*findAxeDto());
    // The server tells when the city's dot goes out, but not when the hunt takes the place of a reward just claimed.
    if (tab->reward) RedDots::set(LabelDto::LabelEnum_Party, true);
    post(TAB_MARKED);
}

Ref<VipWeekDto> HubData::vipWeekDto() { return hub().week; }

// Unfinished packs sort before finished ones, and within each by their first condition, the VIP
// level.
void HubData::vipWeekDto(Ref<VipWeekDto> week) {
    if (!week) return;
    week->rewards = present(week->rewards);
    std::ranges::stable_sort(week->rewards, {},
                             [](const auto& pack) { return std::pair(pack->finish, conditionOf(*pack, 0)); });
    hub().week = week;
    hub().weekTime = {week->lastTime};
    post(VIPWEEK_UPDATE);
}

Remaining HubData::vipWeekTime() { return hub().weekTime; }

// A pack without conditions asks for level 0, by way of `conditionOf`.
bool HubData::hasVipWeekReward() {
    return hub().week && std::ranges::any_of(hub().week->rewards, [](const auto& pack) {
               return !pack->finish && PlayerInfo::vipLevel() >= conditionOf(*pack, 0);
           });
}

int conditionOf(const PartyRewardDto& tier, size_t index) {
    return index < tier.conditions.size() ? tier.conditions[index] : 0;
}

} // namespace zizod
