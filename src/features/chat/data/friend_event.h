#pragma once

#include "messages/friends.h"
#include "shell/notification.h"

namespace zizod {

/// What changes among the player's friends and those who want to be one.
struct FriendEvent {
    using AboutFriend = Notification<Ref<FriendPlayerDto>>;

    /// The friend data has been fetched.
    static constexpr auto FRIEND_DATA = "FriendEvent.FriendEvent";
    static constexpr AboutFriend STRENGTH_FROM_MY_FRIEND{"FriendEvent.STRENGTH_FROM_MY_FRIEND"};
    static constexpr AboutFriend MY_FRIEND_CHANGE_ON_LINE{"FriendEvent.MY_FRIEND_CHANGE_ON_LINE"};
    /// The low line before FRIEND is the full-width character.
    static constexpr AboutFriend NEW_FRIEND{"FriendEvent.YOU_HAVE_A_NEW＿FRIEND"};
    /// Carries the friend's id.
    static constexpr Notification<std::string> DELETE_A_FRIEND{"FriendEvent.DELETE_A_FRIEND"};
    /// The applications have been fetched, one has come, or one has been answered and is no longer held.
    static constexpr auto APPLICATIONS = "FriendEvent.APPLICATIONS";
    /// Stamina has been given or taken, and the day's counts have changed.
    static constexpr auto RECIPROCAL_STRENGTH = "FriendEvent.RECIPROCAL_STRENGTH";
};

} // namespace zizod
