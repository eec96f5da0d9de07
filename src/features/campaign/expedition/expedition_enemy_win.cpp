/*
 * Shows the enemy at one expedition point and starts the fight against him. The window first sets
 * its button from the point already held, then asks the server for the enemy's details and fills
 * in the name, heroes and portrait when they arrive.
 */
#include "features/campaign/expedition/expedition_enemy_win.h"

#include "connector/actions/expedition_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/zizod_button.h"
#include "features/battle/open_battle.h"
#include "features/campaign/data/expedition_manager.h"
#include "messages/pet.h"
#include "shell/records/rows.h"
#include "ui/icon.h"
#include "ui/icons/player_role_panel.h"

namespace zizod {
namespace {

// `showIcons` is given pack units, while the reply carries expedition icons, so what an icon shows
// is copied into a new hero.
Ref<PackUnitDto> heroOf(const ExpeditionIconDto& shown) {
    const auto hero = make<PetDto>();
    hero->grade = shown.grade;
    hero->icon = shown.icon;
    hero->score = shown.score;
    hero->quality = make<PetQualityDto>();
    hero->quality->quality = shown.quality;
    return hero;
}

} // namespace

void ExpeditionEnemyWin::build() {
    const auto point = ExpeditionManager::point(pointId_);
    // A point that isn't known counts as unbeaten, so the button stays. The beaten text is shown
    // exactly when the button isn't.
    view->fightBtn->visible(!point || !point->pass);
    view->beatenTxt->visible(!view->fightBtn->visible());
    tap(view->fightBtn, [this] {
        ask(PveBattleAction::enterExpedition(pointId_), "开始战斗").apply([](auto& battle) { openBattle(&battle); });
    });
    // Bound to the window's scope, because `fill` writes into its view.
    ask(ExpeditionAction::expeditionInfo(pointId_), "取得子副本内容").then(scope(), [this](auto& enemy) {
        fill(enemy);
    });
}

void ExpeditionEnemyWin::fill(const ExpeditionInfoDto& enemy) {
    view->nameTxt->text(enemy.name);
    std::vector<Ref<PackUnitDto>> heroes;
    for (const auto& shown : present(enemy.pets)) heroes.push_back(heroOf(*shown));
    showIcons(view->container, heroes, 12, {.scale = 0.92, .number = true});
    if (!enemy.master) return;
    const auto head = make<PlayerRolePanel>();
    head->data(enemy.master->icon);
    head->scale(0.9);
    view->targetPos->add(head);
}

} // namespace zizod
