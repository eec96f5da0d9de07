#pragma once

#include "practice/battle/fight.h"

namespace zizod::practice {

/// The side's heroes strike for each line that scores through two cells, whose cards lie on the table already.
Ref<BattleResult> attack(Fight& fight, Side& side, int cell1, int cell2);

/// A result without any line, for a battle that ends without a blow.
Ref<BattleResult> noAttack(Fight& fight, const Side& side);

} // namespace zizod::practice
