#pragma once

#include "ui/window.h"
#include "views/ui10094.h"

namespace zizod {

/// The popup behind every rules button: a title and a text, which scrolls when it is long.
class TitleMatchHelpWin : public Window<UI10094> {
public:
    /// Both are translated already, and the text is markup. For an empty one the tournament's is shown.
    static void openHelp(std::string title = "", std::string desc = "");

    TitleMatchHelpWin(std::string title, std::string desc);

private:
    void build() override;
    void shortenBy(double spare);

    std::string title_, desc_;
};

} // namespace zizod
