#pragma once

#include "practice/battle/fight.h"

namespace zizod::practice {

/// The name of each class of skill result without its "SkillResult_": "100", "102_1" and so on.
std::vector<std::string> resultNames();

/// Arranges that a result is played for a side as soon as the rules have a place for it. The skill is the first of its
/// logic among the `extraSkills` of either side; throws when there is none, since no client could play it.
void order(Fight& fight, Side& side, const std::string& resultName);

} // namespace zizod::practice
