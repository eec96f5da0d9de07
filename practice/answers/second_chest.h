#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// Lets the winner of a team battle buy these goods once, in place of any chest that he has left shut. Returns the
/// price.
Ref<PackUnitDto> offerSecondChest(Visit& player, const Units& goods);

} // namespace zizod::practice
