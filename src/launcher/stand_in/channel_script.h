#pragma once

#include "platform/files.h"
#include "shell/params.h"

namespace zizod::launcher {

/// Makes the program a channel's build, as far as a desktop can be one: the script in this file changes the
/// configuration, gives the page's parameters and stands in for the native kits, at which `account` is signed in.
/// Throws when the file is no script.
void playThroughChannel(const Path& script, const std::string& account, StartParameters& parameters);

} // namespace zizod::launcher
