#pragma once

#include "messages/friends.h"
#include "ui/icons/player_role_panel.h"
#include "views/ui10482.h"

namespace zizod {

/// A friend in the list of partners: head, name, membership and level. It is grey while the friend is offline.
class FriendSelectItemPanel : public UI10482_L_friend_FriendSeletItem {
public:
    explicit FriendSelectItemPanel(const Ref<FriendPlayerDto>& player);

    void update(const Ref<FriendPlayerDto>& player);

private:
    Ref<PlayerRolePanel> head_ = make<PlayerRolePanel>();
};

} // namespace zizod
