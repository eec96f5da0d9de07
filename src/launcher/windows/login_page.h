#pragma once

#include "views/uilauncher.h"

namespace zizod::launcher {

/// The title page, with the server field and the button that enters the game.
class LoginPage : public UIlauncher_L_OriginLoginPage {
public:
    /// The channel decides about the logo and about which buttons there are.
    explicit LoginPage(const std::string& loginChannel);

    /// The server field and the button give way to the agreement and the notices, and the user centre's button rests.
    void setSomeVisible(bool visible);
    void showServer(const std::string& name);
    /// No server can be chosen or entered.
    void showMaintenance();
    void showVersion();

private:
    void showField(const std::string& name, const std::string& state, bool open);
};

} // namespace zizod::launcher
