/*
 * Shows the outcome of a boss battle and leads out of it. The type of reward_ decides twice: in
 * build() whose name, damage and money are shown, and in leave() where the player goes. The button
 * first asks the server to end the battle, and leave() runs only on the reply.
 */
#include "features/campaign/special/world_boss_result_win.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "controls/way_out.h"
#include "display/text/markup.h"
#include "features/battle/open_battle.h"
#include "features/campaign/open_campaign.h"
#include "features/common/player_card.h"
#include "features/guild/open_guild.h"
#include "messages/guild.h"
#include "messages/world_boss.h"
#include "shell/gettext.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr double BOSS_SCALE = 0.62;

} // namespace

void WorldBossResultWin::build() {
    showFigure(*view->figurePos, skeletonId_, BOSS_SCALE);
    // Set first for a reward of neither type, which then shows an empty name and zeros.
    showResult("", 0, 0);
    if (const auto world = as<WorldBossRewardResult>(reward_)) showResult(world->bossName, world->damage, world->money);
    if (const auto guild = as<SociatyBossRewardResult>(reward_))
        showResult(guild->bossName, guild->damage, guild->money);
    wayOut(view->btn_ok, [this] {
        ask(PveBattleAction::exitBattle(), "离开世界boss并返回到特殊副本").apply(scope(), [this] { leave(); });
    });
}

void WorldBossResultWin::showResult(const std::string& bossName, int damage, int gold) {
    view->lbl_des->isHtmlText(true);
    // The name goes into HTML text and is escaped, or a "<" in it would begin a tag.
    view->lbl_des->text(
        gettext("本次战斗你对<font color = '#FFCC00'>{0}</font>造成了\n<font color = '#FF0000'>{1}</font>伤害",
                escapeMarkup(bossName), damage));
    view->lbl_money->text(gold);
}

void WorldBossResultWin::leave() {
    close();
    // A reward of neither type leads to the city.
    leaveBattleThrough(as<WorldBossRewardResult>(reward_)     ? openWorldBoss
                       : as<SociatyBossRewardResult>(reward_) ? openGuildBosses
                                                              : Scenes::showCity);
}

} // namespace zizod
