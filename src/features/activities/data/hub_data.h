#pragma once

#include "display/countdown.h"
#include "messages/activity.h"

namespace zizod {

/// The tabs of the activity hub, and what its fixed tabs have fetched since they were listed.
class HubData {
public:
    /// A tab's red dot has been set.
    static constexpr auto TAB_MARKED = "HubData.TAB_MARKED";
    static constexpr auto BONFIRE_UPDATE = "HubData.BONFIRE_UPDATE";
    static constexpr auto CROWDFUNDINGDATAS_UPDATE = "crowdfundingDatas_update";
    static constexpr auto ACTIVITYAXE_UPDATE = "activityaxe_update";
    static constexpr auto VIPWEEK_UPDATE = "vipweek_update";

    /// In the order of the strip. A tab's `reward` is its red dot, and is kept current.
    static std::vector<Ref<PartyTypeDto>> tabs();
    /// Takes a new list, and drops all that was fetched for the former.
    static void keepTabs(const ListDto& list);
    /// Sets a tab's red dot, and the hub's with it. The setters below do so themselves.
    static void markTab(int partyId, bool reward);

    /// From then on it is fetched anew, by itself, after a failure and whenever a meal begins or ends.
    static void askForBonfire();
    static Ref<BonfireInfoDto> bonfire();

    /// Its tiers are sorted: the claimable first, the claimed last.
    static Ref<WorldBoonDto> crowdfundingDatas();
    static void crowdfundingDatas(Ref<WorldBoonDto> fund);
    static bool hasCrowdfundingBuyTip();
    static bool hasCrowdfundingRewardTip();

    static void askForHunt();
    static Ref<FindAxeDto> findAxeDto();
    static void findAxeDto(Ref<FindAxeDto> hunt);
    /// The hunt's tab has a dot only while the player can pay a try.
    static void wealthChanged();

    /// Its packs are sorted by VIP level, the bought ones last.
    static Ref<VipWeekDto> vipWeekDto();
    static void vipWeekDto(Ref<VipWeekDto> week);
    static Remaining vipWeekTime();
    /// Whether the player's VIP level allows him a pack that he hasn't bought. No red dot tells of it.
    static bool hasVipWeekReward();
};

/// One of a tier's conditions; 0 for one that it lacks.
int conditionOf(const PartyRewardDto& tier, size_t index);

} // namespace zizod
