#include "features/battle/results/battle_lose_win.h"

#include "controls/tap.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/result_effects.h"
#include "features/growth/open_growth.h"
#include "features/heroes/open_heroes.h"

namespace zizod {

void BattleLoseWin::build() {
    offer(view->item0, heroesGate, openHeroes);
    offer(view->item1, enchantingGate, openEnchanting);
    offer(view->item2, godSoulGate, openGodSoul);
    tap(view->okBtn, [this] { BattleResultManager::goBack(result_); });
    soundOutcome(false);
}

void BattleLoseWin::offer(const Ref<ZizodButton>& button, Gate gate, void (*door)()) {
    button->gray(!gate.reached());
    tap(button, [gate, door] {
        if (gate.admits()) BattleResultManager::leaveThrough(door);
    });
}

} // namespace zizod
