#pragma once

#include "base/scope.h"

#include <functional>

namespace zizod {

/// The server counts what a player may do in a day: his attempts, purchases and free uses. These begin anew at
/// midnight, and a higher VIP level allows him more. Whoever keeps or shows them says here how he gets them again. The
/// holders, which listen from the start, hear of a change before the pages.
void whenDayCountsChange(Scope& owner, std::function<void()> fetch);

} // namespace zizod
