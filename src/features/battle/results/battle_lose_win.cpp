/*
 * Offers three doors to other features, each behind a gate, and a way back from the battle.
 * offer() sets up a button's look once, when the window is built, but asks the gate again at the
 * tap.
 */
#include "features/battle/results/battle_lose_win.h"

#include "controls/tap.h"
#include "controls/way_out.h"
#include "features/battle/results/battle_result_manager.h"
#include "features/battle/results/result_effects.h"
#include "features/growth/open_growth.h"
#include "features/heroes/open_heroes.h"
#include "shell/gettext.h"

namespace zizod {

void BattleLoseWin::build() {
    offer(view->item0, view->opensAt0, heroesGate, openHeroes);
    offer(view->item1, view->opensAt1, enchantingGate, openEnchanting);
    offer(view->item2, view->opensAt2, godSoulGate, openGodSoul);
    wayOut(view->okBtn, [this] { BattleResultManager::goBack(result_); });
    soundOutcome(false);
}

void BattleLoseWin::offer(const Ref<ZizodButton>& button, const Ref<UITextField>& opensAt, Gate gate, void (*door)()) {
    button->gray(!gate.reached());
    if (!gate.reached()) opensAt->text(gettext(gate.refusal, gate.level()));
    // A grey button keeps its handler: admits() decides at the tap, and the battle is left just
    // when it agrees.
    tap(button, [gate, door] {
        if (gate.admits()) BattleResultManager::leaveThrough(door);
    });
}

} // namespace zizod
