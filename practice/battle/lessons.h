#pragma once

#include "practice/battle/fight.h"

namespace zizod::practice {

/// Deals the player's hand anew until it offers what the battle's lesson is about to ask of him.
void stackHand(Fight& fight);

} // namespace zizod::practice
