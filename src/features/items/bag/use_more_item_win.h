#pragma once

#include "messages/backpack.h"
#include "ui/window.h"
#include "views/ui10421.h"

namespace zizod {

/// Uses several pieces of a stack at once.
class UseMoreItemWin : public Window<UI10421_L_win_Tpye1UseWin> {
public:
    explicit UseMoreItemWin(Ref<PackUnitDto> stack) : Window({.closeOutside = true}), stack_(std::move(stack)) {}

private:
    void build() override;
    void fill();

    Ref<PackUnitDto> stack_;
};

} // namespace zizod
