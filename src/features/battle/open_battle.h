#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"

#include <vector>

namespace zizod {

/// All popups close when the table shows. Without a battle nothing happens.
void openBattle(Ref<AbstractBattleDto> battle);
/// For a result window of another feature: takes a door out of the finished battle. When nothing opens there, the
/// player lands in the city.
void leaveBattleThrough(void (*door)());
/// Congratulates on the player's new level and lists what it opens.
void openLevelUp(int levelBefore);
/// A chest that opens at a touch and shows these goods. The backpack is left to the caller.
void openExpeditionBox(std::vector<Ref<PackUnitDto>> goods);

} // namespace zizod
