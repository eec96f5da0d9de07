#include "features/battle/open_battle.h"

#include "ui/scenes.h"

namespace zizod {

void openBattle(Ref<Record> battle) { Scenes::changeScene(Scenes::BATTLE, {.battle = std::move(battle)}); }

void openLevelUp() {}

void openExpeditionBox(std::vector<Ref<PackUnitDto>>) { notOpenYet(); }

} // namespace zizod
