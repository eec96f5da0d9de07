#pragma once

#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// Tells about an item or a rune. Of a stack of the player's own it also shows the count, and offers use and sale.
class ZizodPackItemInfoWin : public Window<UI101_L_win_PackItemInfoWinLink> {
public:
    ZizodPackItemInfoWin(Ref<PackUnitDto> unit, bool isMyself)
        : Window({.closeOutside = true}), unit_(std::move(unit)), isMyself_(isMyself) {}

private:
    void build() override;
    void fill();
    void use();

    Ref<PackUnitDto> unit_;
    bool isMyself_;
};

} // namespace zizod
