#pragma once

#include "ui/window.h"
#include "views/ui100992.h"

namespace zizod {

/// Celebrates the new role. It has no buttons: the game begins when its effect has ended.
class CreateRoleCompleteWin : public Window<UI100992> {
public:
    CreateRoleCompleteWin() : Window({.centred = false}) {}

private:
    void build() override;
};

} // namespace zizod
