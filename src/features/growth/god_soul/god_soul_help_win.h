#pragma once

#include "controls/tap.h"
#include "ui/window.h"
#include "views/ui1049.h"

namespace zizod {

/// How the god soul is raised.
class GodSoulHelpWin : public Window<UI1049_L_tips_Tips> {
public:
    GodSoulHelpWin() : Window({.closeOutside = true}) {}

private:
    void build() override {
        tap(view->backBtn, [this] { close(); });
    }
};

} // namespace zizod
