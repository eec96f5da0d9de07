#pragma once

namespace zizod {

class BattleScene;

/// Wires what the player decides besides his cards: passing, auto-play, leaving, and the heroes, who cast their skill
/// when it is ready and else tell of it.
void connectBattleButtons(BattleScene& scene);

} // namespace zizod
