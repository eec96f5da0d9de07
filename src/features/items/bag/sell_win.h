#pragma once

#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// Sells any number of the pieces of a stack for gold.
class SellWin : public Window<UI101_L_win_SellWinLink> {
public:
    explicit SellWin(Ref<PackUnitDto> stack) : Window({.closeOutside = true}), stack_(std::move(stack)) {}

private:
    void build() override;
    void fill();
    void showTotal();
    void sell();
    int pieces() const { return static_cast<int>(view->win->nsSkin->value()); }

    Ref<PackUnitDto> stack_;
};

} // namespace zizod
