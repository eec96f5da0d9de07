#pragma once

#include "controls/scroll_box.h"
#include "ui/window.h"
#include "views/ui100993.h"

namespace zizod {

/// The pack that the first top-up brings, and one button that leads to the shop or claims it.
class FirstRechargeWin : public Window<UI100993> {
public:
    /// With `verify` the server is asked first, and a pack that has been claimed is refused.
    static void open(bool verify);

    FirstRechargeWin() : Window({.back = Back::node}) {}

private:
    void build() override;
    void resize() override;
    void fill();
    void claim();

    Ref<ScrollBox> strip_ = make<ScrollBox>();
};

} // namespace zizod
