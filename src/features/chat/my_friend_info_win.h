#pragma once

#include "features/chat/open_chat.h"
#include "messages/achievement.h"
#include "ui/window.h"
#include "views/ui10482.h"

namespace zizod {

/// Another player: his figure, level, power, badges and team, and the buttons of friendship and of a private chat.
class MyFriendInfoWin : public Window<UI10482_L_friend_FriendInfoPanel> {
public:
    /// The card must have its battle record. `asFriend` is given where he was picked among the friends, and can then
    /// be deleted.
    MyFriendInfoWin(Ref<TargetInfoDto> card, Ref<FriendPlayerDto> asFriend, WhisperButton whisper);

private:
    void build() override;
    void offerFriendship();
    void addFriend();
    void deleteFriend();
    void whisper();

    Ref<BattleMemberDto> member_;
    Ref<ListDto> achievements_;
    Ref<FriendPlayerDto> friend_;
    WhisperButton whisper_;
};

} // namespace zizod
