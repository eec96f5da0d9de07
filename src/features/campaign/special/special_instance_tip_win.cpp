/*
 * Shows the rule text of an entry and a list of its rewards, one row for each band, with another
 * heading when the entry is not the world boss.
 */
#include "features/campaign/special/special_instance_tip_win.h"

#include "features/common/reward_amounts.h"
#include "messages/world_boss.h"
#include "shell/gettext.h"

namespace zizod {
namespace {

void fillBand(const Ref<UI20403_L_specialBoss_RuleItem2>& row, const Ref<GeneralBossRankRewardDto>& band) {
    row->lbl_rank->text(band->rank);
    using Cell = UI20403_L_specialBoss_RuleItem;
    // A band may come without a reward; then only its rank is written.
    if (band->reward)
        showAmounts(*row->itemContainer, band->reward->addPackUnit, &Cell::itemContainer, &Cell::lbl_rank,
                    {.places = 3});
}

} // namespace

void SpecialInstanceTipWin::build() {
    // The rule is read as HTML, so that markup in it takes effect.
    view->lbl_rule->isHtmlText(true);
    view->lbl_rule->vAlign(Side::start);
    view->lbl_rule->text(entry_->rule);
    if (entry_->type != PartyInstanceDto::InstanceType_WorldBoss) view->lbl_bands->text(gettext("通关奖励"));
    bands_ = {view->giftList, {.gapY = 20, .across = Side::middle}, {}, fillBand};
    bands_.show(entry_->rewardDto);
}

} // namespace zizod
