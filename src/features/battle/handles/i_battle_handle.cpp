/*
 * Picks the handle by the battle's type: PvpHandle for real-time battles, PveHandle for the rest.
 */
#include "features/battle/handles/i_battle_handle.h"

#include "features/battle/handles/pve_handle.h"
#include "features/battle/handles/pvp_handle.h"
#include "features/battle/scene/battle_scene.h"

namespace zizod {

Ref<IBattleHandle> makeBattleHandle(BattleScene& scene) {
    if (scene.battleType() == BattleType::realTime) return make<PvpHandle>(scene);
    return make<PveHandle>(scene);
}

} // namespace zizod
