#pragma once

#include "ui/window.h"
#include "views/ui1004.h"

namespace zizod {

/// Sends developers' commands to the server, which decides who may give them. "item-40001-3,10" stands for the three
/// commands "item 40001 10" to "item 40003 10".
class GMPanel : public Window<UI1004_L_gm_gmPanel> {
public:
    static constexpr int mostCommands = 200;

    /// Only a developer's installation on a PC has the panel.
    static bool available();
    static void open();
    /// Adds a line to the red text in the window's corner, which stays for the rest of the run.
    static void debug(const std::string& line);

    GMPanel() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void submit();
};

} // namespace zizod
