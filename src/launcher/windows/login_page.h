#pragma once

#include "launcher/servers.h"
#include "views/uilauncher.h"

namespace zizod::launcher {

/// The title page, with the server field and the button that enters the game.
class LoginPage : public UIlauncher_L_OriginLoginPage {
public:
    /// The channel decides about the logo and about which buttons there are.
    explicit LoginPage(const std::string& loginChannel);

    /// The server field and the button give way to the agreement and the notices.
    void setSomeVisible(bool visible);
    /// Null when all servers are in maintenance.
    void showServer(const ServerVO* server);
    void showVersion();
};

} // namespace zizod::launcher
