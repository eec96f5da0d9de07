/*
 * Declares the friend list, invitations and stamina gifts, and takes ten calls over from
 * BaseFriendAction. Only friendList is declared anew, as repeatable. Single and plural forms stand
 * side by side, and they differ in their answers as well as in their parameters.
 */
#pragma once

#include "connector/actions/base_friend_action.h"
#include "messages/friends.h"

namespace zizod {

/// Friends, friend requests and gifts of stamina.
REQUEST_FAMILY(SnsAction, "/sns/", BaseFriendAction) {
    REPEATABLE(GeneralResponse, friendList);
    REPEATABLE(ListDto, inviteList); // of InviteDto
    // Finds the friend by name, while sendInviteFriends takes ids.
    REQUEST(GeneralResponse, sendInviteFriend, (std::string, mateNameString));
    REQUEST(GeneralResponse, sendInviteFriends, (std::string, mateIdStrings));
    // The answer depends on the action, so check its type before reading an InviteDto from it.
    REQUEST(GeneralResponse, replyInviteFriend, (std::string, mateIdString),
            (int32_t, action));                                   // an InviteDto when accepted (action 1)
    REQUEST(ListDto, removeFriends, (std::string, mateIdString)); // of texts
    REPEATABLE(SnsDto, snsDto);
    REQUEST(GeneralResponse, presentStrength, (std::string, friendIdStr));
    REQUEST(ListDto, presentStrengths, (std::string, friendIds)); // of texts
    // Takes no ids, unlike presentStrengths, and answers with a list where acceptStrength gives an
    // AcceptStrengthDto.
    REQUEST(ListDto, acceptStrengths);                            // of texts
    REQUEST(AcceptStrengthDto, acceptStrength, (std::string, friendIdStr));
    REPEATABLE(FriendPlayerDto, friendInfo, (std::string, friendIdStr));
    // Types and order from here on repeat those in BaseFriendAction, so a change there has to be
    // made here too.
    INHERITED(GeneralResponse, moveFriendToGroup, (std::string, p0), (int32_t, p1));
    INHERITED(GeneralResponse, addFriendGroup, (std::string, p0));
    INHERITED(GeneralResponse, removeFriendGroup, (int32_t, p0));
    INHERITED(GeneralResponse, renameFriendGroup, (int32_t, p0), (std::string, p1));
    INHERITED(GeneralResponse, addBlack, (std::string, p0));
    INHERITED(GeneralResponse, removeBlack, (std::string, p0));
    INHERITED(GeneralResponse, removeFriend, (std::string, p0));
    INHERITED(GeneralResponse, addFriend, (std::string, p0), (int32_t, p1));
    INHERITED_REPEATABLE(GeneralResponse, balckList);
    INHERITED(GeneralResponse, replyFriend, (std::string, p0), (int32_t, p1));
};

} // namespace zizod
