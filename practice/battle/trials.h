#pragma once

#include "practice/battle/battles.h"
#include "practice/words.h"

namespace zizod::practice {

/// The console's `battle`: begins any kind for nothing, with no condition, and with a skill of every logic at hand.
/// docs/battle.md tells the words.
void beginTrial(Visit& player, Words words);

} // namespace zizod::practice
