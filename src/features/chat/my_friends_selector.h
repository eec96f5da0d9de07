#pragma once

#include "controls/kept_list.h"
#include "features/chat/friend_select_item_panel.h"
#include "ui/window.h"

namespace zizod {

/// The player's friends, those who are online first, to pick one for a private chat.
class MyFriendsSelector : public Window<UI10482_L_friend_SelectMyFriends> {
public:
    MyFriendsSelector() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void fill();
    void pick();

    KeptList<FriendPlayerDto, FriendSelectItemPanel, std::string> friends_;
};

} // namespace zizod
