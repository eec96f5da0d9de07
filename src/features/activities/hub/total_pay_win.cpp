/*
 * Fills the panel of one server-defined activity, whose logic id decides how the goal and progress
 * of a tier are worded. The constructor draws the tiers and marks the hub tab, then does both
 * again with a freshly fetched activity when the day counts change. A claim alters the tier in
 * place, so the next sort and redraw read its new state from the same object.
 */
#include "features/activities/hub/total_pay_win.h"

#include "base/string_utils.h"
#include "connector/actions/party_action.h"
#include "connector/ask.h"
#include "features/activities/data/hub_data.h"
#include "features/activities/reward_rows.h"
#include "features/common/day_counts.h"
#include "game/gain.h"
#include "messages/opening.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"

namespace zizod {
namespace {

struct Wording {
    const char* goal;
    bool showsProgress = false;
};

// {0} is the tier's first condition and {1} its second, save in the two logon entries, where
// goalText() passes a weekday or a month and day. The rank wordings put the second first:
// conditions 10 and 4 read as 4-10.
const std::map<int, Wording> WORDINGS = {
    {PartyDto::PartyLogicType_OncePayment, {"活动期间单笔储值{0}钻："}},
    {PartyDto::PartyLogicType_HeapPayment, {"活动期间累积充值{0}钻：", true}},
    {PartyDto::PartyLogicType_LogonWeek, {"活动期间{0}登陆："}},
    {PartyDto::PartyLogicType_UpgradePlayer, {"活动期间召唤师达到{0}级：", true}},
    {PartyDto::PartyLogicType_TopCapability, {"战力排行榜{1}-{0}"}},
    {PartyDto::PartyLogicType_TopRivalWin, {"竞技风云榜{1}-{0}"}},
    {PartyDto::PartyLogicType_TopPvpMatchWin, {"锦标赛{1}-{0}"}},
    {PartyDto::PartyLogicType_LogonDate, {"活动期间{0}月{1}号登陆奖励："}},
    {PartyDto::PartyLogicType_DailyHeapPayment, {"每日充值{0}钻：", true}},
    {PartyDto::PartyLogicType_SeriesPayment, {"连续充值{0}天：", true}},
};

std::string weekdayName(int day) {
    constexpr const char* NAMES[] = {"星期一", "星期二", "星期三", "星期四", "星期五", "星期六", "星期日"};
    return day >= 1 && day <= 7 ? gettext(NAMES[day - 1]) : "";
}

std::string goalText(int logicId, const PartyRewardDto& tier) {
    if (!WORDINGS.contains(logicId) || tier.conditions.empty()) return "";
    const char* goal = WORDINGS.at(logicId).goal;
    const int need = tier.conditions[0];
    if (logicId == PartyDto::PartyLogicType_LogonWeek) return gettext(goal, weekdayName(need));
    // Month and day are the last four digits, so 20151225 and 1225 both give 12 and 25.
    if (logicId == PartyDto::PartyLogicType_LogonDate)
        return gettext(goal, StringUtils::fullZero(need / 100 % 100), StringUtils::fullZero(need % 100));
    return gettext(goal, need, conditionOf(tier, 1));
}

// A tier without conditions shows its bare sum, whatever the logic. Otherwise a sum of 30 towards
// 100 reads "30/ 100", and only where the wording asks for progress.
std::string progressText(int logicId, const PartyRewardDto& tier) {
    if (tier.conditions.empty()) return std::to_string(tier.sum);
    if (!WORDINGS.contains(logicId) || !WORDINGS.at(logicId).showsProgress) return "";
    return StringUtils::format("{0}/ {1}", tier.sum, tier.conditions[0]);
}

// canReward is tested first, so a tier with both flags set still counts as claimable.
int statusOf(const PartyRewardDto& tier) {
    if (tier.canReward) return PartyUnitDto::RewardStatus_Enable;
    return tier.finish ? PartyUnitDto::RewardStatus_Collected : PartyUnitDto::RewardStatus_Disable;
}

void report(const PartyDto& activity) {
    HubData::markTab(activity.id, bool(firstWith(activity.rewards, &PartyRewardDto::canReward, true)));
}

} // namespace

TotalPayWin::TotalPayWin(int logicId, Ref<PartyDto> activity) : logicId_(logicId), activity_(std::move(activity)) {
    tiers_ = {view->list, ROWS, {}, [this](const auto& row, const auto& tier) { fillRow(*row, tier); }};
    // logic counts from 1 and the selection from 0: 3 selects 2, while zero or less gives -1.
    view->titlleDg->select(std::max(activity_->logic, 0) - 1);
    view->timeTxt->text(activityTimeText(*activity_));
    showTiers();
    report(*activity_);
    whenDayCountsChange(scope(), [this] {
        ask(PartyAction::partyDto(activity_->id)).then(scope(), [this](PartyDto& now) {
            activity_ = &now;
            showTiers();
            report(*activity_);
        });
    });
}

void TotalPayWin::showTiers() {
    auto tiers = present(activity_->rewards);
    // False sorts before true: claimable tiers come first, then unfinished ones, then collected
    // ones, each group by rising first condition.
    std::ranges::stable_sort(
        tiers, {}, [](const auto& tier) { return std::tuple(!tier->canReward, tier->finish, conditionOf(*tier, 0)); });
    tiers_.show(tiers);
}

void TotalPayWin::fillRow(UI100991_L_TotalPayItem& row, Ref<PartyRewardDto> tier) {
    row.name("tier" + std::to_string(tier->index));
    row.targetTxt->text(goalText(logicId_, *tier));
    row.progressTxt->text(progressText(logicId_, *tier));
    showRewards(row.layout, tier->rewards);
    showClaimButton(row.doBtn, statusOf(*tier), activity_->redirect, [this, tier] { claim(tier); });
}

void TotalPayWin::claim(Ref<PartyRewardDto> tier) {
    // The first handler works on its own Refs to the tier and the activity and doesn't use the
    // panel. The redraw does use it, so it is a separate handler bound to the panel's scope.
    ask(PartyAction::getPartyReward(activity_->id, tier->index), "兑换")
        .apply([tier, activity = activity_](GetPartyRewardDto& reply) {
            tier->canReward = false;
            tier->finish = true;
            gain(reply.petOrItemDto);
            report(*activity);
        })
        .apply(scope(), [this] { showTiers(); });
}

} // namespace zizod
