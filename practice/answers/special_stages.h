#pragma once

#include "messages/activity.h"
#include "practice/battle/battles.h"

/// The entries of the activity list: four activity instances and the world boss.
namespace zizod::practice {

/// An entry with his attempts, his blessing and the difficulties that he has cleared. Refuses an unknown one, one of
/// another type, and one for which he is too young.
Ref<PartyInstanceDto> openSpecial(Visit& visit, int id, int type);

/// Takes one of today's attempts and its stamina, or refuses and takes nothing.
void paySpecial(Visit& visit, const PartyInstanceDto& entry);

/// Lets the blessing that he has bought work in a battle.
void bless(Challenge& challenge, const PartyInstanceDto& entry);

} // namespace zizod::practice
