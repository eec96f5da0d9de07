#pragma once

#include "messages/battle.h"

namespace zizod {

class BattleScene;

/// Appends how a battle begins: the banner of its wave, the deal, and then the round that is to be replayed, or a
/// stage's boss banner and talk, or the call to fight.
void appendOpening(BattleScene& scene, const Ref<RoundResult>& replayed);

/// The banner for a battle that ends in its first round.
void showKOEffect(BattleScene& scene);

} // namespace zizod
