#pragma once

#include "launcher/windows/modal_win.h"

namespace zizod {
class UIlauncher_L_OriginUpdateProgress;
}

namespace zizod::launcher {

/// The bar of a download or an unpacking. Its button quits the application: there is no other way to stop either.
class ProgressWin : public ModalWin {
public:
    static Ref<ProgressWin> open(const std::string& title);

    explicit ProgressWin(Ref<UIlauncher_L_OriginUpdateProgress> view);

    /// From 0 to 1.
    void ratio(double value);

private:
    Ref<UIlauncher_L_OriginUpdateProgress> view_;
};

} // namespace zizod::launcher
