#pragma once

#include "features/battle/scene/battle_sf.h"
#include "messages/round.h"

namespace zizod {

class BattleScene;

/// Appends all that a move scored. The stage darkens round its lines; line by line the cards flash, a light runs along
/// them, the hand's banner comes for `bannerSeconds` and the power rises. Then the heroes attack, and the other side's
/// power is set. Whether the battle is over is left to the caller.
void appendScoring(BattleScene& scene, Who who, const Ref<BattleResult>& result, double bannerSeconds);

} // namespace zizod
