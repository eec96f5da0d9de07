#pragma once

#include "features/battle/scene/battle_sf.h"
#include "messages/round.h"

namespace zizod {

class BattleScene;

/// Once a hit has been applied, holds both leaders' life against what the server says it is. A difference is reported
/// to the server, and its figure holds.
void hpChecker(BattleScene& scene, const PetAttackResult& attack, Who attacker);

} // namespace zizod
