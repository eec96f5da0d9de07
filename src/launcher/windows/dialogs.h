#pragma once

#include "launcher/windows/modal_win.h"

namespace zizod::launcher {

/// The button closes it, then runs the step. Labels left out are those of the layout.
Ref<ModalWin> alert(const std::string& content, std::function<void()> step = {}, const std::string& okLabel = "");
/// An alert that belongs to some work under way, and closes by itself when that ends.
void alert(Scope& owner, const std::string& content, std::function<void()> step, const std::string& okLabel = "");
Ref<ModalWin> confirm(const std::string& content, std::function<void()> ok, std::function<void()> cancel = {},
                      const std::string& okLabel = "", const std::string& cancelLabel = "");

/// Covers everything with the loading screen: a hint for the game, and `tip` as its status line.
void loading(const std::string& tip);
/// Does nothing while no loading screen is shown.
void showStatus(const std::string& tip);
void clearLoading();

void exitApp();

} // namespace zizod::launcher
