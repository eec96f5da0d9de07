#pragma once

#include "messages/equip.h"
#include "ui/window.h"
#include "views/ui10086.h"

namespace zizod {

/// A piece before and after its advance in quality, side by side.
class EquipComperWin : public Window<UI10086_L_win_EquipComperWin> {
public:
    EquipComperWin(Ref<EquipDto> before, Ref<EquipDto> after)
        : Window({.closeOutside = true}), before_(std::move(before)), after_(std::move(after)) {}

private:
    void build() override;
    void showNumbers();

    Ref<EquipDto> before_, after_;
};

} // namespace zizod
