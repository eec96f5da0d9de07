#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// Refuses while the team of this index is out on the expedition, as its own team or its vanguard.
void requireTeamUnlocked(Visit& visit, int teamIndex);

} // namespace zizod::practice
