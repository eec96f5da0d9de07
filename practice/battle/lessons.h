#pragma once

#include "practice/battle/fight.h"

namespace zizod::practice {

/// Deals a table on which the battle's lesson can be taught.
void stackTable(Fight& fight);
/// Deals the player the hand that the lesson is about to speak of. False when it speaks of none in this round.
bool stackHand(Fight& fight);

} // namespace zizod::practice
