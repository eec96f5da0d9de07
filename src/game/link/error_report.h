#pragma once

#include "base/scope.h"

namespace zizod {

/// While the scope lives, every error that the loop catches and every file that can't be loaded is told to the log, the
/// channel kit and, when there is a link, the server. Of a burst of errors only the first is told.
void reportUncaughtErrors(Scope& owner);

} // namespace zizod
