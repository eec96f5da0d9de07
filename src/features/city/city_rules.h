#pragma once

#include "messages/activity.h"
#include "messages/guild.h"

#include <optional>

namespace zizod {

/// The group of the first open store that sells a rune or a material that the player's team still needs.
std::optional<int> storeWithWantedItem();

/// The first of the activity instances that the player can fight now; none when there is none.
Ref<PartyInstanceDto> playableSpecial();

/// The first of the guild's bosses in that state; none when the list isn't held.
Ref<SociatyBossDto> guildBossIn(int state);

} // namespace zizod
