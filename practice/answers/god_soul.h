#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// The god soul as its player is told of it, with the seconds that his looks have left.
Ref<GodSoulInfoDto> godSoulOf(const Visit& visit);

} // namespace zizod::practice
