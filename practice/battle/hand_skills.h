#pragma once

#include "practice/battle/fight.h"

namespace zizod::practice {

struct Blow {
    int32_t damage = 0;
    bool critical = false;
};

/// A hero strikes with `force`, from which the armour is taken already.
Blow strike(Fight& fight, Side& side, const Hero& hero, double force);

/// Whether the skill is shown in place of its hero's plain blow, whose force it takes along.
bool carriesBlow(const SkillDto& skill);

/// Lets a hand skill work. Empty for a logic that no line fires.
Ref<SkillResult> fire(Fight& fight, Side& side, const Hero& hero, const Ref<SkillDto>& skill, double carriedForce = 0);

} // namespace zizod::practice
