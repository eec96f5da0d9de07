/*
 * Shows one leaderboard record in three tabs without asking the server again. The selected index
 * of the toggle group picks an entry of TABS, whose member pointers name the list and the player's
 * own place in the record. showTab() runs at the end of build() and on each change, and passes the
 * list to rows_.
 */
#include "features/activities/ranks/rank_panel_win.h"

#include "features/chat/open_chat.h"
#include "features/common/page.h"
#include "features/common/player_rows.h"
#include "shell/gettext.h"
#include "ui/icons/zelt_vip_panel.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

struct Tab {
    Many<Ref<LeaderPlayerDto>> LeaderBoardDto::*players;
    int32_t LeaderBoardDto::*ownPlace;
    const char* amount;
};
// The order must match the buttons of the tab bar, as the selected index is used here unchecked.
constexpr Tab TABS[] = {{&LeaderBoardDto::topCapability, &LeaderBoardDto::myCapabilityRank, "历史最高战力："},
                        {&LeaderBoardDto::topRivalWin, &LeaderBoardDto::myRivalWinRank, "历史最高胜利："},
                        {&LeaderBoardDto::topPvpMatchWin, &LeaderBoardDto::myPvpMatchWinRank, "历史最高胜利："}};

} // namespace

void RankPanelWin::build() {
    page(this, {Counter::stamina, Counter::diamonds, Counter::gold}, {.clearScene = true, .close = Scenes::showCity});
    rows_ = {view->list, {.gapY = 8, .top = 8}, {}, [this](const auto& row, const auto& player) {
                 // A head in the container marks a row that is already drawn. Going on would add a
                 // second head over the first.
                 if (row->roleContainer->count() > 0) return;
                 const ZizodPlayerDto& shown = *player->playerDto;
                 row->name(shown.id);
                 showPlace(*row->lbl_rank, player->rank);
                 addHead(*row->roleContainer, shown.roleId, 0.85);
                 row->nameTxt->text(shown.nickname);
                 ZeltVipPanel::getSelf(*row, row->nameTxt, player->playerDto);
                 row->lvlTxt->text("Lv." + std::to_string(shown.grade));
                 row->lbl_des->text(gettext(TABS[view->tabBar->toggleGroup->selectedIndex()].amount));
                 row->lbl_power->text(player->amount);
             }};
    rows_.onPick([this] { openPlayerInfo(rows_.selected()->playerDto->id, WhisperButton::hidden); });
    view->tabBar->toggleGroup->addEventListener(scope(), "change", [this] { showTab(); });
    showTab();
}

void RankPanelWin::showTab() {
    const Tab& tab = TABS[view->tabBar->toggleGroup->selectedIndex()];
    const int ownPlace = (*board_).*tab.ownPlace;
    // A place of 0 or less means unranked; 5 gives "第5名".
    view->ownPlaceTxt->text(gettext("我的排名：") + (ownPlace > 0 ? gettext("第{0}名", ownPlace) : gettext("未上榜")));
    std::vector<Ref<LeaderPlayerDto>> players = (*board_).*tab.players;
    // The row filler and the pick handler use playerDto unchecked, so entries without it must go.
    // The list is a copy, which leaves the record whole for the next visit to the tab.
    std::erase_if(players, [](const auto& player) { return !player || !player->playerDto; });
    rows_.show(players);
    view->list->scrollToRow(0);
}

} // namespace zizod
