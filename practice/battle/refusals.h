#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// Throws the `Refusal` of a battle's error code, with its text, unless the condition holds.
void require(bool condition, int32_t code);

} // namespace zizod::practice
