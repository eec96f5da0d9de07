#pragma once

#include "messages/pet.h"
#include "practice/battle/lineup.h"
#include "practice/visit.h"

/// Makes the sides of a battle. Each begins with full life and the energy of a start; whoever begins the battle may
/// change these and all else.
namespace zizod::practice {

/// An account's team, or his main one while that is empty, with bonds, god soul and looks. A person's is on his card.
Ref<Lineup> lineupOf(Visit& player, int teamIndex = PetTeamDto::TeamIndex_Main);

/// A player with heroes that are not his own and fight as they are, such as a contest's.
Ref<Lineup> lineupOf(Visit& player, const std::vector<Ref<PetDto>>& heroes);

/// An enemy of the world. `bringer` names a row of sideskills.json, if it has one.
Ref<Lineup> lineupOf(const Ref<BattleMemberDto>& enemy, const std::string& bringer = "");

/// Set by the console: the life with which an account begins his battles, or, for the whole realm, people and monsters
/// begin theirs; unless it is 0.
struct Handicap {
    int life = 0;
};

/// Applies the realm's handicap.
void weaken(Realm& realm, Lineup& enemy);

/// Raises one number of every hero, and with their life the leader's.
void raise(Lineup& lineup, int32_t BattleMemberUnitDto::*number, int percent);

} // namespace zizod::practice
