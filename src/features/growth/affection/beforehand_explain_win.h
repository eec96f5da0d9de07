#pragma once

#include "ui/window.h"
#include "views/ui1012.h"

namespace zizod {

/// What initiative is and how it grows.
class BeforehandExplainWin : public Window<UI1012_L_win_Explain> {
public:
    BeforehandExplainWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
};

} // namespace zizod
