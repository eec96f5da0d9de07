#pragma once

#include "controls/callout.h"
#include "messages/achievement.h"
#include "messages/battle.h"
#include "messages/pet.h"

namespace zizod {

/// The bubbles that explain a skill or an achievement beside its icon. Each closes at the next touch outside it.
struct TipsPanelUtil {
    /// A skill that hand types set off.
    static Ref<Callout> showSkillTips(const PetSkillDto& skill, Ref<DisplayObject> origin);
    static Ref<Callout> showExperienceTips(const ExperienceDto& achievement, Ref<DisplayObject> origin);
    /// The hero's active skill, or its passive one. Without `isOpen` a mark says that it is still locked.
    static Ref<Callout> showHeroIntrinsicSkillTips(const PetDto& hero, Ref<DisplayObject> origin, bool isActive = true,
                                                   bool isOpen = true);
    static Ref<Callout> showHeroIntrinsicSkillTipsByBattle(const BattleMemberUnitDto& unit, Ref<DisplayObject> origin,
                                                           bool isActive = true, bool isOpen = true);

    /// A hero record with the two skills of a hero in a battle, the quality that one may wait for, and nothing else.
    static Ref<PetDto> skillsOf(const BattleMemberUnitDto& unit);
    /// A skill's description as markup: "15%" in orange, "+30" in green.
    static std::string markNumbers(const std::string& description);
};

} // namespace zizod
