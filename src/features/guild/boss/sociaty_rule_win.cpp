/*
 * Shows the rules text of a boss and below it a row for each band of places with its prizes, both
 * handed over at construction.
 */
#include "features/guild/boss/sociaty_rule_win.h"

#include "features/common/reward_amounts.h"

namespace zizod {
namespace {

void fillBand(const Ref<UI1003_L_sociaty_RuleItem2>& row, const Ref<GeneralBossRankRewardDto>& band) {
    row->lbl_rank->text(band->rank);
    using Cell = UI1003_L_sociaty_RuleItem;
    // A band without a reward keeps its row and its rank text, just without amounts.
    if (band->reward)
        showAmounts(*row->itemContainer, band->reward->addPackUnit, &Cell::itemContainer, &Cell::lbl_rank,
                    {.places = 3});
}

} // namespace

void SociatyRuleWin::build() {
    view->lbl_rule->isHtmlText(true);
    view->lbl_rule->vAlign(Side::start);
    view->lbl_rule->text(rules_);
    KeptList<GeneralBossRankRewardDto, UI1003_L_sociaty_RuleItem2>(view->ruleList, {.gapY = 20, .across = Side::middle},
                                                                   {}, fillBand)
        .show(bands_);
}

} // namespace zizod
