#pragma once

#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// Where an item or a rune is to be had. A tap on an open place leads there, and going back from there leads here.
class ItemComFromWin : public Window<UI101_L_win_ItemComFromWin> {
public:
    explicit ItemComFromWin(Ref<PackUnitDto> unit)
        : Window({.closeOutside = true, .back = Back::yes}), unit_(std::move(unit)) {}

private:
    void build() override;
    void endBelowLastRow();

    Ref<PackUnitDto> unit_;
};

} // namespace zizod
