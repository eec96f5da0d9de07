#pragma once

#include "messages/battle.h"
#include "messages/pet.h"
#include "ui/icons/pack_icon_panel.h"

namespace zizod {

/// A new icon of a hero's active skill, or of its passive one. With `touchTips` a tap explains the skill.
Ref<PackIconPanel> getHeroIntrinsicSkillIcon(Ref<PetDto> hero, bool isActive = true, bool touchTips = true);
/// The same for a hero in a battle.
Ref<PackIconPanel> getHeroIntrinsicSkillIconByBattle(const BattleMemberUnitDto& unit, bool isActive = true,
                                                     bool touchTips = true);
/// A new icon of a skill that hand types set off. A tap explains it.
Ref<PackIconPanel> getHandSkillIcon(Ref<PetSkillDto> skill);

} // namespace zizod
