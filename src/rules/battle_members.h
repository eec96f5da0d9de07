#pragma once

#include "messages/battle.h"

/// What the rules ask about the sides of a battle record. Empty entries of its lists are passed over.
namespace zizod {

/// The member that `member` fights, found by id.
Ref<BattleMemberDto> otherSide(const AbstractBattleDto& battle, const BattleMemberDto& member);

Ref<BattleMemberUnitDto> findUnit(const BattleMemberDto& member, std::string_view uniqueId);

/// A hand skill or active skill of any hero in the battle, or else one of the sides' `extraSkills`; the side `first`
/// is searched before the other.
Ref<SkillDto> findSkill(const AbstractBattleDto& battle, const BattleMemberDto& first, int32_t skillId);

/// The first of these skills that a type of hand fires.
Ref<PetSkillDto> skillFiredBy(const std::vector<Ref<PetSkillDto>>& skills, int handType);

bool isLocked(const BattleMemberDto& member, int slot);

} // namespace zizod
