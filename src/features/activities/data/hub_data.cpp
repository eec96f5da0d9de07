#include "features/activities/data/hub_data.h"

#include "features/activities/data/activity_datas.h"
#include "shell/on.h"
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
    Ref<FindAxeDto> axeHunt;
    Ref<VipWeekDto> week;
    Remaining weekTime;
};

Hub& hub() { return Session::get<Hub>(); }

void markFixedTab(int partyType, bool reward) {
    if (const auto tab = firstWith(hub().tabs, &PartyTypeDto::partyType, partyType)) tab->reward = reward;
    HubData::updateRedDot();
}

void sortTiers(Many<Ref<Tier>>& tiers) {
    tiers = present(tiers);
    std::ranges::stable_sort(tiers, {}, [](const auto& tier) {
        return std::tuple(tier->status != Tier::RewardStatus_Enable, tier->status != Tier::RewardStatus_Disable,
                          tier->limit);
    });
}

bool hasClaimable(Many<Ref<Tier>> WorldBoonDto::*tiers) {
    return hub().fund && firstWith((*hub().fund).*tiers, &Tier::status, Tier::RewardStatus_Enable);
}

} // namespace

std::vector<Ref<PartyTypeDto>> HubData::tabs() { return hub().tabs; }

void HubData::keepTabs(const ListDto& list) {
    hub() = {.tabs = list.itemsOf<PartyTypeDto>()};
    std::ranges::stable_sort(hub().tabs, {}, &PartyTypeDto::index);
}

void HubData::markTab(int partyId, bool reward) {
    if (const auto tab = firstWith(hub().tabs, &PartyTypeDto::partyId, partyId)) tab->reward = reward;
}

void HubData::updateRedDot() {
    const bool hasActivityReward = std::ranges::any_of(hub().tabs, &PartyTypeDto::reward);
    PlayerInfo::tipsDict(LabelDto::LabelEnum_Party, hasActivityReward || ActivityDatas::hasPower());
    post(RedDots::ACTIVIY_TIPS);
}

void HubData::keepBonfire(const BonfireInfoDto& fire) {
    ActivityDatas::keepBonfire(fire);
    markFixedTab(PartyTypeDto::PartyType_Bonfire, ActivityDatas::hasPower());
}

Ref<WorldBoonDto> HubData::crowdfundingDatas() { return hub().fund; }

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

Ref<FindAxeDto> HubData::findAxeDto() { return hub().axeHunt; }

void HubData::findAxeDto(Ref<FindAxeDto> hunt) {
    if (!hunt) return;
    hub().axeHunt = hunt;
    post(ACTIVITYAXE_UPDATE);
    markFixedTab(PartyTypeDto::PartyType_FindAxe, hunt->lastTimes != 0);
}

Ref<VipWeekDto> HubData::vipWeekDto() { return hub().week; }

void HubData::vipWeekDto(Ref<VipWeekDto> week) {
    if (!week) return;
    week->rewards = present(week->rewards);
    std::ranges::stable_sort(week->rewards, {},
                             [](const auto& pack) { return std::pair(pack->finish, conditionOf(*pack, 0)); });
    hub().week = week;
    hub().weekTime = {week->lastTime};
    post(VIPWEEK_UPDATE);
    updateRedDot();
}

Remaining HubData::vipWeekTime() { return hub().weekTime; }

int conditionOf(const PartyRewardDto& tier, size_t index) {
    return index < tier.conditions.size() ? tier.conditions[index] : 0;
}

} // namespace zizod
