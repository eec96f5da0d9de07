#pragma once

#include "messages/battle.h"
#include "messages/pet.h"
#include "practice/visit.h"

/// How a player shows to others, the same for people and accounts. Each record is new, and may be changed.
namespace zizod::practice {

/// His name, look, level and power with the heroes of one of his teams; a person has only one.
Ref<BattleMemberDto> memberOf(Visit& player, int teamIndex = PetTeamDto::TeamIndex_Main);

/// That with the achievements which he has finished: all that the popup about a player shows.
Ref<TargetInfoDto> cardOf(Visit& player, int teamIndex = PetTeamDto::TeamIndex_Main);

/// His row in a ranking: of the player's record only what others may know.
Ref<ZizodPlayerDto> publicRecordOf(const Visit& player);

} // namespace zizod::practice
