#pragma once

#include "base/scope.h"

#include <string>

namespace zizod {

/// Writes into the server's log. The player notices nothing of it: no mask, no refusal, no alert about a missing link.
void tellServer(const std::string& text);

/// While the scope lives, every error that the loop catches is told to the log, the channel kit and, when there is a
/// link, the server; every file that can't be loaded to the server alone. Of a burst of errors only the first is told.
void reportUncaughtErrors(Scope& owner);

} // namespace zizod
