#pragma once

#include "base/scope.h"

namespace zizod {

/// Whether the player has opened this difficulty of an activity instance to sweeping.
bool canSweepSpecial(int instanceId, int difficulty);
/// Sweeps it with the default team. Without an attempt left it offers to buy one, and goes on while the owner lives.
void sweepSpecial(Scope& owner, int instanceId, int difficulty);

} // namespace zizod
