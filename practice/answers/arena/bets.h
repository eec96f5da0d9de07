#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// The stake of the bet room with this id in which he waits for an opponent; 0 when he waits in none.
int stakeOffered(const Visit& host, int roomId);

} // namespace zizod::practice
