#pragma once

#include "display/container.h"

namespace zizod {

/// A number as a row of digit groups of that template, from x = 0.
Ref<Container> digitRow(const std::string& digitTemplate, int number);

/// Fills the holder with the digits of the player's VIP level, now and whenever that changes.
void showVipLevel(Container& holder);

} // namespace zizod
