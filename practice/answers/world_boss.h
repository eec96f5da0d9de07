#pragma once

#include "messages/activity.h"
#include "practice/visit.h"

namespace zizod::practice {

/// Writes the boss's state and its clock into its entry of the activity list. Who is told that it lives hears of its
/// death.
void describeWorldBoss(Visit& visit, PartyInstanceDto& entry);

} // namespace zizod::practice
