/*
 * Fills three lists from two records: the help record handed in by the caller holds the rewards by
 * place and by division, and a freshly fetched board holds the leaders. The board is asked for
 * before the window exists, so build() can fill all the lists in one go without waiting. After
 * that a change of tab only switches which list is visible; nothing is fetched or filled again.
 */
#include "features/arena/ranked/pk_king_reward_win.h"

#include "connector/actions/pvp_qualifying_action.h"
#include "connector/ask.h"
#include "controls/display_group.h"
#include "features/arena/room/duellist_row.h"
#include "features/common/page.h"
#include "features/common/reward_amounts.h"
#include "shell/gettext.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr Flow flow{.gapY = 8, .top = 8};

void showRewards(Container& holder, const std::vector<Ref<PackUnitDto>>& rewards) {
    using Cell = UI10093_L_pk_ruleItem2;
    showAmounts(holder, rewards, &Cell::itemContainer, &Cell::lbl_rank);
}

void fillBand(const Ref<UI10093_L_pk_RankReward>& row, const Ref<PvpQualifyingRankRewardDto>& band) {
    row->lbl_rank->text(band->name);
    showRewards(*row->rankContainer, band->reward);
}

void fillDivision(const Ref<UI10093_L_pk_PhaseReward>& row, const Ref<PvpQualifyingRewardDto>& division) {
    // Ids count from 1 and the group's indexes from 0, so id 3 selects index 2. An id of 0 or less
    // becomes -1, below the first index.
    row->typeGroup->select(std::max(division->id, 0) - 1);
    row->lbl_rankName->text(division->name);
    row->lbl_rank->text(StringUtils::format("{0}/{1}", division->limitMixScore, division->limitMaxScore));
    showRewards(*row->rewardContainer, division->reward);
}

void fillLeader(const Ref<UI10093_L_pk_selfRankReward>& row, const Ref<PvpQualifyingLeaderPlayerDto>& leader) {
    row->typeGroup->select(std::max(leader->id, 0) - 1);
    row->lbl_rank->text(leader->rank);
    row->lbl_rankName->text(leader->levelName);
    row->lbl_score->text(leader->score);
    const auto player = leader->playerDto;
    // Rank, level and score come from the entry itself. Without a player record the row gets no
    // name, head or tap.
    if (!player) return;
    row->name(player->id);
    row->nameTxt->text(player->nickname);
    row->lvlTxt->text(gettext("Lv.{0}", player->grade));
    showRowHead(*row->roleContainer, player->roleId);
    tap(row, [player] { openPlayerInfo(player->id, WhisperButton::hidden); });
}

} // namespace

void PkKingRewardWin::openRewardWin(Scope& opener, Ref<PvpQualifyingHelpInfoDto> help) {
    ask(PvpQualifyingAction::leaderBoardDto()).then(opener, [help](auto& board) {
        openWindow<PkKingRewardWin>(Ref(&board), help);
    });
}

PkKingRewardWin::PkKingRewardWin(Ref<PvpQualifyingLeaderBoardDto> board, Ref<PvpQualifyingHelpInfoDto> help)
    : board_(std::move(board)), help_(std::move(help)) {
    name("rankedRewards");
}

void PkKingRewardWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.close = [this] { close(); }});
    bands_ = {view->rankList, flow, {}, fillBand};
    divisions_ = {view->phaseList, flow, {}, fillDivision};
    leaders_ = {view->selfList, flow, {}, fillLeader};
    bands_.show(help_->rankRewards);
    divisions_.show(help_->levelRewards);
    leaders_.show(board_->players);
    // Only a rank above 0 is a place; any other value shows the text for an unlisted player.
    view->lbl_myRank->text(board_->myRank > 0 ? std::to_string(board_->myRank) : gettext("未入榜"));
    view->tabBar->toggleGroup->addEventListener(scope(), "change", [this] { showTab(); });
}

void PkKingRewardWin::showTab() {
    int tab = 0;
    // The lists must stand in the order of the tabs. With index 1 selected, tab runs through 0, 1
    // and 2, and only the second list is visible.
    for (const auto& list : {view->rankList, view->phaseList, view->selfList})
        list->visible(tab++ == view->tabBar->toggleGroup->selectedIndex());
}

} // namespace zizod
