#pragma once

#include "messages/pet.h"
#include "practice/visit.h"
#include "rules/hero_growth.h"

/// A player's heroes as all features meet them. A handler finds one, changes what he is made of, and ends with
/// `heroChanged`; the player's own power follows his main team by itself.
namespace zizod::practice {

/// One of his own; any other key refuses the request. A hero's `packId` and `uniqueId` are the same here.
Ref<PetDto> ownHero(const Visit& owner, const std::string& uniqueId);
Ref<PetDto> ownHero(const Visit& owner, int staticId);

/// The power of a hero with the numbers that he has.
int32_t powerOf(const PetDto& hero);
int32_t powerOf(const BattleMemberUnitDto& fighter);

/// Works out a hero's numbers and power from his level, quality, stars, gear, runes, affection, fate weapon and skills,
/// and the prices of his next level, star and skill levels. Bonds, god soul and looks count only in battle.
void reckon(PetDto& hero);

/// Reckons him, and tells the client of him in the change of the backpack: in `bundle` if there is one.
Ref<PetOrItemDto> heroChanged(Visit& owner, const Ref<PetDto>& hero, Ref<PetOrItemDto> bundle = {});

} // namespace zizod::practice
