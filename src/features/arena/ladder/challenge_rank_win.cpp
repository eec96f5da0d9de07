/*
 * Lists the ladder's top players with level, head and heroes, and opens a player's card when a row
 * is picked. The constructor drops entries without a player, and build hands the rest to the kept
 * list with fillRank to draw the rows. Both fillRank and the pick handler rely on that earlier
 * filtering, for they follow playerDto without a check.
 */
#include "features/arena/ladder/challenge_rank_win.h"

#include "features/arena/ladder/rival_info.h"
#include "features/common/player_rows.h"
#include "shell/records/rows.h"
#include "ui/icon.h"
#include "ui/icons/player_role_panel.h"
#include "ui/icons/zelt_vip_panel.h"

namespace zizod {

namespace {

constexpr double headScale = 0.85, heroScale = 0.79, heroGap = 5;

void fillRank(const Ref<UI10283_L_challengeRankItem>& row, const Ref<RivalPlayerDto>& rival) {
    // The head marks a filled row: filling it again would add a second head and more heroes.
    if (row->iconPos->count() > 0) return;
    const BattleMemberDto& player = *rival->playerDto;
    row->lbl_level->text(rival->rank);
    if (const auto medal = medalColour(rival->rank)) row->lbl_level->color(*medal);
    row->nameTxt->text(player.name);
    ZeltVipPanel::getSelf(*row, row->nameTxt, rival->playerDto);
    row->lvlTxt->text("Lv." + std::to_string(player.grade));

    const auto head = make<PlayerRolePanel>();
    head->data(player.icon);
    head->scale(headScale);
    row->iconPos->add(head);
    for (const auto& hero : present(player.units)) {
        const auto icon = showIcon(nullptr, hero, {.scale = heroScale, .number = false});
        // count() is taken before the icon is added, so icons 60 wide stand at 0, 65 and 130.
        icon->x(row->petIcon->count() * (icon->width() + heroGap));
        row->petIcon->add(icon);
    }
}

} // namespace

ChallengeRankWin::ChallengeRankWin(std::vector<Ref<RivalPlayerDto>> top)
    : Window({.closeOutside = true}), top_(std::move(top)) {
    std::erase_if(top_, [](const auto& rival) { return !rival->playerDto; });
}

void ChallengeRankWin::build() {
    rows_ = {view->list, {.gapY = 8, .left = 5, .top = 5, .bottom = 5}, {}, fillRank};
    rows_.show(top_);
    rows_.onPick([this] { openRivalInfo(rows_.selected()->playerDto->id); });
}

} // namespace zizod
