#pragma once

#include "base/event.h"
#include "messages/friends.h"

namespace zizod {

/// Something has changed among the player's friends or those who want to be one.
struct FriendEvent : Event {
    /// The friend data has been fetched.
    static constexpr auto FRIEND_DATA = "FriendEvent.FriendEvent";
    static constexpr auto PRESENDT_STRENGTH_FORM_MY_FRIEND = "FriendEvent.PRESENDT_STRENGTH_FORM_MY_FRIEND";
    static constexpr auto ACCEPT_STRENGTH = "FriendEvent.ACCEPT_STRENGTH";
    static constexpr auto MY_FRIEND_CHANGE_ON_LINE = "FriendEvent.MY_FRIEND_CHANGE_ON_LINE";
    /// The low line before FRIEND is the full-width character.
    static constexpr auto NEW_FRIEND = "FriendEvent.YOU_HAVE_A_NEW＿FRIEND";
    static constexpr auto DELETE_A_FREND = "FriendEvent.DELETE_A_FREND";
    static constexpr auto YOU_HAVE_A_NEW_APPLY = "FriendEvent.YOU_HAVE_A_NEW_APPLY";
    static constexpr auto YOU_NOT_RED_APPLYS = "FriendEvent.YOU_NOT_RED_APPLYS";
    static constexpr auto RED_ALL_APPLYS = "FriendEvent.RED_ALL_APPLYS";

    explicit FriendEvent(std::string type, Ref<FriendPlayerDto> player = {}, Ref<InviteDto> application = {})
        : Event(std::move(type)), param(std::move(player)), inviteDto(std::move(application)) {}

    Ref<FriendPlayerDto> param;
    Ref<InviteDto> inviteDto;
};

} // namespace zizod
