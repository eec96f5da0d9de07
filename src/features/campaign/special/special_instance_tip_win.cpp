#include "features/campaign/special/special_instance_tip_win.h"

#include "messages/world_boss.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"
#include "ui/effects/common_util.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr int SLOTS = 3;
constexpr double SLOT_GAP = 5;

/// The slots fill from the right, so of more rewards than slots the last are shown.
void fillBand(const Ref<UI20403_L_specialBoss_RuleItem2>& row, const Ref<GeneralBossRankRewardDto>& band) {
    row->lbl_rank->text(band->rank);
    row->itemContainer->removeAll(true);
    if (!band->reward) return;
    auto units = present(band->reward->addPackUnit);
    for (int slot = SLOTS - 1; slot >= 0 && !units.empty(); --slot, units.pop_back()) {
        const auto cell = make<UI20403_L_specialBoss_RuleItem>();
        cell->x(slot * (cell->width() + SLOT_GAP));
        showIcon(cell->itemContainer, units.back(), {.scale = 0.5, .number = false, .info = true});
        cell->lbl_rank->text("x" + CommonUtil::getValueByW(units.back()->count));
        row->itemContainer->addAt(cell, 0);
    }
}

} // namespace

void SpecialInstanceTipWin::build() {
    view->lbl_rule->isHtmlText(true);
    view->lbl_rule->vAlign(Side::start);
    view->lbl_rule->text(entry_->rule);
    if (entry_->type != PartyInstanceDto::InstanceType_WorldBoss) view->lbl_bands->text(gettext("通关奖励"));
    bands_ = {view->giftList, {.gapY = 20, .across = Side::middle}, {}, fillBand};
    bands_.show(entry_->rewardDto);
}

} // namespace zizod
