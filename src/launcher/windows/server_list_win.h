#pragma once

#include "launcher/server_finder.h"

namespace zizod::launcher {

/// The server of the last login above all servers. A tap on an enabled one closes the window and hands its id on.
void openServerListWin(Scope& owner, std::function<void(const std::string& id)> chosen);

/// What the full list says of a server, untranslated.
const char* stateLabel(const ServerVO& server);

} // namespace zizod::launcher
