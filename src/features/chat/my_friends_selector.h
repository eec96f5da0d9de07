#pragma once

#include "controls/kept_list.h"
#include "features/chat/friend_selet_item_panel.h"
#include "shell/notification.h"
#include "shell/records/whisper_tagert_data.h"
#include "ui/window.h"

namespace zizod {

/// The player's friends, those who are online first, to pick one for a private chat.
class MyFriendsSelector : public Window<UI10482_L_friend_SelectMyFriends> {
public:
    /// Hands the chosen partner to the private chat.
    static constexpr Notification<Ref<WhisperTagertData>> SELECT_TAGERT{"SelectMyFriendsEvent.SELECT_TAGERT"};

    MyFriendsSelector() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void fill();
    void pick();

    KeptList<FriendPlayerDto, FriendSeletItemPanel, std::string> friends_;
};

} // namespace zizod
