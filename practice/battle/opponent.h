#pragma once

#include "practice/battle/active_skills.h"
#include "practice/battle/turn.h"

namespace zizod::practice {

/// How well the referee plays a side. The first three are the values of an enemy's `aiLevel`.
enum class Strength {
    weak,     ///< Sees two of its moves and never casts.
    fair,     ///< Sees four, and casts every second time it could.
    strong,   ///< Sees all, minds what it leaves to the other side, and casts whenever it can.
    autoPlay, ///< As the client's auto-play.
};

Strength strengthOf(const Side& side);

std::optional<BattleSkillAI::Choice> chooseCast(Fight& fight, Side& side, Strength strength);
Move chooseMove(Fight& fight, const Side& side, Strength strength);

} // namespace zizod::practice
