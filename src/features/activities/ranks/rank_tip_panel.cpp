/*
 * Shows the player's place at once, and adds the icons and sums of his team when the server
 * answers. The answer is tied to the panel's scope, so one that comes after the panel has gone
 * isn't shown.
 */
#include "features/activities/ranks/rank_tip_panel.h"

#include "connector/actions/player_action.h"
#include "connector/ask.h"
#include "features/common/player_card.h"
#include "shell/records/rows.h"
#include "ui/icon.h"

namespace zizod {
namespace {

constexpr double ICON_SCALE = 0.5;
constexpr Point FIRST_ICON{50, 35};

} // namespace

RankTipPanel::RankTipPanel(int rank, const std::string& playerId) {
    add(view_);
    view_->rankingTxt->text(rank);
    ask(PlayerAction::getBattleTarget(0, playerId, 0), "获取人物信息").then(scope(), [this](TargetInfoDto& player) {
        // A player without a team record keeps just the place in the tip.
        if (player.battleMemberDto) showTeam(*player.battleMemberDto);
    });
}

void RankTipPanel::showTeam(const BattleMemberDto& player) {
    double x = FIRST_ICON.x;
    for (const auto& hero : present(player.units)) {
        const auto place = make<Container>();
        place->place(x, FIRST_ICON.y);
        add(place);
        // Each icon starts where the one before ends: icons 60 wide stand at 50, 110 and 170.
        x += showIcon(place, hero, {.scale = ICON_SCALE, .number = false})->width();
    }
    const TeamTotals totals(player.units);
    view_->attackTxt->text(totals.attack);
    view_->armorTxt->text(totals.armor);
    view_->hpTxt->text(totals.hp);
    view_->backHpTxt->text(totals.backHp);
}

} // namespace zizod
