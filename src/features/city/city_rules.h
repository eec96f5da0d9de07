#pragma once

#include "messages/activity.h"

#include <optional>

namespace zizod {

/// The group of the first open store that sells a rune or a material that the player's team still needs.
std::optional<int> storeWithWantedItem();

/// The first of the activity instances that the player can fight now; none when there is none.
Ref<PartyInstanceDto> playableSpecial();

/// The player's guild has a boss that can be fought now.
bool guildBossIsOpen();

} // namespace zizod
