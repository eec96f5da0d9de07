#pragma once

#include "practice/battle/fight.h"
#include "rules/battle_skill_ai.h"

namespace zizod::practice {

using Targets = BattleSkillAI::Params;

/// A hero casts his active skill. A `Refusal` leaves everything as it was.
Ref<ActiveSkillResult2> cast(Fight& fight, Side& side, const std::string& heroId, const Targets& targets);

/// The side's first hero casts a skill for nothing, whoever's it is and whether it is of use or not.
Ref<ActiveSkillResult2> castOnOrder(Fight& fight, Side& side, const Ref<SkillDto>& skill);

/// A cast as the other side's client must be told it.
Ref<ActiveSkillResult2> seenFromOpposite(const Ref<ActiveSkillResult2>& cast);

} // namespace zizod::practice
