#pragma once

#include "messages/player.h"

namespace zizod::practice {

/// The pushes by which a client that knows the player as `told` learns how he is `now`.
std::vector<Ref<Record>> playerPushes(const ZizodPlayerDto& told, const ZizodPlayerDto& now);

Ref<LabelDto> labelRecord(int type, bool lit);

} // namespace zizod::practice
