#pragma once

#include <string>

namespace zizod::launcher {

/// A sign-in from the command line.
struct DirectSignIn {
    std::string account;
    /// The gateway. Without a port it is the server that the launcher would have offered first.
    std::string host;
    int port = 0;
};

/// Goes to the game past all pages of the launcher; only its loading screen and its alerts are shown.
void signInDirectly(const DirectSignIn& signIn);

} // namespace zizod::launcher
