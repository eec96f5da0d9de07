#pragma once

namespace zizod::launcher {

/// Reads "config.xml" beside the program, or the file that $ZIZOD_CONFIG names, and starts the launcher, which leads
/// on to the game. Throws when the configuration is missing or broken.
void start();

} // namespace zizod::launcher
