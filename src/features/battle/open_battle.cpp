/*
 * Gives other features their ways into and out of a battle, and opens the windows for a new level
 * and a chest.
 */
#include "features/battle/open_battle.h"

#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/expedition_box_win.h"
#include "features/battle/results/level_up_win.h"
#include "features/battle/scene/battle_scene.h"
#include "ui/scenes.h"

namespace zizod {

void openBattle(Ref<AbstractBattleDto> battle) {
    if (!battle) return;
    Scenes::changeScene(Scenes::BATTLE, {.make = [battle] { return make<BattleScene>(battle); }});
}

void leaveBattleThrough(void (*door)()) { BattleResultManager::leaveThrough(door); }

void openLevelUp(int levelBefore) {
    if (const auto former = openedWindow<LevelUpWin>()) {
        // Two rises in a row become one window: if the open one counts from 5 and the new call
        // says 6, the new window counts from 5.
        levelBefore = std::min(levelBefore, former->levelBefore);
        former->close();
    }
    openWindow<LevelUpWin>(levelBefore);
}

void openExpeditionBox(std::vector<Ref<PackUnitDto>> goods) { openWindow<ExpeditionBoxWin>(std::move(goods)); }

} // namespace zizod
