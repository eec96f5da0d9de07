#include "features/battle/handles/i_battle_handle.h"

namespace zizod {

Ref<IBattleHandle> makeBattleHandle(BattleScene&) { return {}; }

} // namespace zizod
