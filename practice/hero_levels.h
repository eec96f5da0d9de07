#pragma once

#include "messages/pet.h"
#include "practice/visit.h"

namespace zizod::practice {

/// The heroes of a team without its empty slots; those of the main team while it has none.
std::vector<Ref<PetDto>> teamOf(const Account& account, int teamIndex = PetTeamDto::TeamIndex_Main);

/// He is as high as his owner lets him be, and his bar is full.
bool takesNoExperience(const Visit& owner, const PetDto& hero);

/// Lets a hero gain levels, and his numbers with them. At the player's level he stays, with a full bar at most.
/// Returns how much of the experience he took.
int giveExperience(Visit& owner, PetDto& hero, int experience);

} // namespace zizod::practice
