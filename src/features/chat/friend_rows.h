#pragma once

#include "messages/friends.h"
#include "ui/icons/player_role_panel.h"
#include "views/ui10482.h"

namespace zizod {

/// A friend in the list: who he is, when he was last seen, and the buttons that give him stamina and take his.
class FriendPanel : public UI10482_L_friend_FriendPanel {
public:
    explicit FriendPanel(const Ref<FriendPlayerDto>& player);

    void update(const Ref<FriendPlayerDto>& player);

private:
    Ref<PlayerRolePanel> head_ = make<PlayerRolePanel>();
};

/// An application, with the buttons that accept and refuse it.
class FriendApplayPanel : public UI10482_L_friend_FriendApplayPanel {
public:
    explicit FriendApplayPanel(const Ref<InviteDto>& application);
};

/// "在线", or how long ago he was.
std::string lastSeenText(const FriendPlayerDto& player);

} // namespace zizod
