#pragma once

#include "launcher/direct_sign_in.h"

#include <optional>

namespace zizod::launcher {

/// Reads "config.xml" beside the program, or the file that $ZIZOD_CONFIG names, and starts the launcher, which leads
/// on to the game. Throws when the configuration or the launcher's pages are missing or broken.
void start(const std::optional<DirectSignIn>& direct = {});

} // namespace zizod::launcher
