#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// The stake of the bet with this room's id, if he is the one who offers it; else 0.
int stakeOffered(const Visit& host, int roomId);

} // namespace zizod::practice
