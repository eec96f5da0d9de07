#pragma once

#include "display/container.h"

namespace zizod {

/// A number as a row of digit groups of that template, from x = 0.
Ref<Container> digitRow(const std::string& digitTemplate, int number);

/// Puts the digits of the player's VIP level into the holder.
void showVipLevel(Container& holder);

} // namespace zizod
