#pragma once

#include "ui/window.h"
#include "views/ui10482.h"

namespace zizod {

/// Applies to a player by his nickname.
class AddFriendWin : public Window<UI10482_L_friend_AddFriendWin> {
public:
    AddFriendWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void apply();
};

} // namespace zizod
