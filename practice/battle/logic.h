#pragma once

#include "rules/skill_logic.h"

namespace zizod::practice {

using Logic = SkillLogic;

/// A skill's strength at its level, 1 for 100 percent.
inline double strengthOf(const SkillDto& skill) { return (skill.p1 + skill.p2 * (skill.grade - 1) / 10.0) / 100; }

} // namespace zizod::practice
