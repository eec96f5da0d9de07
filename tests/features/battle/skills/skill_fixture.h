#pragma once

#include "features/battle/battle_fixture.h"

namespace zizod {

/// The world's first skill of a logic.
Ref<SkillDto> skillOfLogic(int logicId);

/// The small battle with 500 life on each side, in which every skill of the world is known.
Ref<AbstractBattleDto> battleOfSkills();

/// A use of a skill with a result such as "216", whose fields are given as JSON. It leaves 7 power, and a shield on the
/// caster's leader.
Ref<ActiveSkillResult2> useOf(const std::string& result, const std::string& fields, const std::string& petId);

} // namespace zizod
