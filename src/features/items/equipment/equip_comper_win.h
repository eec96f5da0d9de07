#pragma once

#include "messages/equip.h"
#include "ui/window.h"
#include "views/ui10086.h"

namespace zizod {

/// A piece before and after it has gained a star or quality, side by side.
class EquipComperWin : public Window<UI10086_L_win_EquipComperWin> {
public:
    /// In the order of the titles.
    enum ShowType { UP_START, UP_QUALITY };

    EquipComperWin(Ref<EquipDto> before, Ref<EquipDto> after, ShowType type = UP_START)
        : Window({.closeOutside = true}), before_(std::move(before)), after_(std::move(after)), type_(type) {}

private:
    void build() override;
    void showNumbers();

    Ref<EquipDto> before_, after_;
    ShowType type_;
};

} // namespace zizod
