#pragma once

#include "controls/kept_list.h"
#include "features/chat/friend_rows.h"
#include "features/chat/i_chat_control.h"

namespace zizod {

/// The friends, above the bar that counts the day's gifts of stamina and gives or takes them all.
class FriendList : public IChatControl {
public:
    /// The day's gifts, as both counters show it.
    static constexpr int MAX_STAMINA = 20;

    explicit FriendList(View& view);
    void show(Scope& shown) override;

private:
    void showFriends();
    void showGifts();
    void giveToAll();

    KeptList<FriendPlayerDto, FriendPanel, std::string> rows_;
};

/// The applications that wait for the player's answer.
class FriendApplyControl : public IChatControl {
public:
    explicit FriendApplyControl(View& view);
    void show(Scope& shown) override;

private:
    void showApplications();

    KeptList<InviteDto, FriendApplayPanel, std::string> rows_;
};

} // namespace zizod
