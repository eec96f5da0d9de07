#pragma once

#include "features/common/door.h"
#include "rules/gate_level.h"

namespace zizod {

inline constexpr Gate guildGate{GateLevel::guild};

/// The player's guild, or those that can be joined.
void openGuild();
/// The guild with its bosses on top. Also the way back from a battle against one.
void openGuildBosses();

} // namespace zizod
