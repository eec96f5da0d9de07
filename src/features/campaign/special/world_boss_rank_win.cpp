/*
 * Fills the ranking and the player's own row through the same fillRow(). The ranks and the
 * attempts left come in with the constructor, so the window sends no request for them.
 */
#include "features/campaign/special/world_boss_rank_win.h"

#include "features/chat/open_chat.h"
#include "features/common/player_rows.h"
#include "shell/gettext.h"
#include "shell/records/player_info.h"
#include "ui/icons/zelt_vip_panel.h"

namespace zizod {
namespace {

/// Once for a row.
void fillRow(UI20401_L_WorldBossItem& row, const Ref<WorldBossRankDto>& rank) {
    showPlace(*row.lbl_rank, rank->rank);
    row.lbl_name->text(rank->name);
    row.lbl_hurt->text(gettext("伤害：{0}", rank->damage));
    row.lvlTxt->text("Lv." + std::to_string(rank->lv));
    ZeltVipPanel::getSelf(row, row.lbl_name, rank);
    addHead(*row.roleContainer, rank->roleId, 0.7);
}

} // namespace

WorldBossRankWin::Row::Row(Ref<WorldBossRankDto> rank) { fillRow(*this, rank); }

void WorldBossRankWin::build() {
    // Rows are filled by their constructor, so no function to fill them is given.
    rows_ = {view->itemList, {.gapY = 5}, {}, {}};
    rows_.show(ranks_->topRank);
    rows_.onPick([this] { openPlayerInfo(rows_.selected()->playerId); });
    view->lbl_empty->visible(rows_.records().empty());
    view->mc_leftTimes->lbl_times->isHtmlText(true);
    view->mc_leftTimes->lbl_times->text(gettext("剩余次数：<font color='#ff3300'>{0}</font>", attemptsLeft_));
    showOwnRank();
}

void WorldBossRankWin::showOwnRank() {
    view->myRank->visible(bool(ranks_->selfRank));
    // Without a rank of his own the player's row stays hidden and unfilled.
    if (!ranks_->selfRank) return;
    // A copy, so that the level and role taken from the player's own record don't alter the ranks
    // that were passed in.
    const auto own = make<WorldBossRankDto>(*ranks_->selfRank);
    own->lv = PlayerInfo::level();
    own->roleId = PlayerInfo::playerDto()->roleId;
    fillRow(*view->myRank, own);
}

} // namespace zizod
