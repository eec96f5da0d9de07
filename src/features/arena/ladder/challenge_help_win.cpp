/*
 * Shows the ladder's rules, the player's own daily reward and a list of reward bands. The standing
 * handed to the constructor fills the upper part at once, while the bands are requested from
 * ChallengeDataManager and appear when the answer comes. Both parts draw their rewards through
 * showReward, with different gaps.
 */
#include "features/arena/ladder/challenge_help_win.h"

#include "features/arena/data/challenge_data_manager.h"
#include "features/common/reward_amounts.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {

namespace {

constexpr auto rules = "1.进攻胜利且对手排名更高时，双方互换排名。\n"
                       "2.每天有{0}次免费挑战，可用钻石购买更多次数，免费次数每日凌晨重置。\n"
                       "3.每晚9点按排名结算，奖励通过邮件发放。";
constexpr double ownRewardGap = 40, bandRewardGap = 5;

void showReward(Container& place, const Ref<RivalRankRewardDto>& band, double gap) {
    using Cell = UI10280_L_iconItem;
    // Without a band, or with one that carries no reward, the place stays as it is.
    if (band && band->reward)
        showAmounts(place, band->reward->addPackUnit, &Cell::icon, &Cell::numTxt, {.gap = gap, .scale = 1});
}

// A band of one rank has maxRank 0 or equal to mixRank. Otherwise the lower number goes first,
// whichever field holds it: 10 and 4 give 4-10.
std::string ranksOf(const RivalRankRewardDto& band) {
    if (band.maxRank == 0 || band.maxRank == band.mixRank) return gettext("第{0}名", band.mixRank);
    return gettext("第{0}-{1}名", std::min(band.mixRank, band.maxRank), std::max(band.mixRank, band.maxRank));
}

void fillBand(const Ref<UI10280_L_challengeHelpItem>& row, const Ref<RivalRankRewardDto>& band) {
    row->rankingTxt->text(ranksOf(*band));
    showReward(*row->iconPos, band, bandRewardGap);
}

} // namespace

ChallengeHelpWin::ChallengeHelpWin(Ref<RivalDto> standing)
    : Window({.closeOutside = true}), standing_(std::move(standing)) {}

void ChallengeHelpWin::build() {
    view->rankTxt->text(gettext("你在竞技场排名为{0}，每天可领取以下奖励：", standing_->rank));
    showReward(*view->rewardPos, standing_->rankReward, ownRewardGap);
    view->descTxt->text(gettext(rules, standing_->quotaMax));
    bands_ = {view->list, {.gapY = 5}, {}, fillBand};
    ChallengeDataManager::requestRankRewards(
        {scope(), [this] { bands_.show(ChallengeDataManager::rankRewardData()); }});
}

} // namespace zizod
