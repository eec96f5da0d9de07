#pragma once

#include "launcher/direct_sign_in.h"

#include <optional>

namespace zizod::launcher {

/// Reads "config.xml" beside the program, or the file that $ZIZOD_CONFIG names, and starts the launcher, which leads
/// on to the game. Throws when the configuration or the launcher's pages are missing or broken.
/// With a channel's script the launcher is never skipped, and `direct` only names the stand-in's account.
void start(std::optional<DirectSignIn> direct = {}, const std::string& channelScript = "");

} // namespace zizod::launcher
