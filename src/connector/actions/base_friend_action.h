/*
 * Declares the friend, group and blacklist requests that a family can take over by inheriting, as
 * SnsAction does. Parameters have only numbered names, so their order and types are the whole
 * contract, and the inheriting family's lines repeat them.
 */
#pragma once

#include "connector/request.h"

namespace zizod {

/// What any family that deals with friends can ask.
struct BaseFriendAction {
    BASE_REQUEST(GeneralResponse, friendList);
    BASE_REQUEST(GeneralResponse, balckList);
    BASE_REQUEST(GeneralResponse, addFriend, (std::string, p0), (int32_t, p1));
    BASE_REQUEST(GeneralResponse, replyFriend, (std::string, p0), (int32_t, p1));
    BASE_REQUEST(GeneralResponse, removeFriend, (std::string, p0));
    BASE_REQUEST(GeneralResponse, moveFriendToGroup, (std::string, p0), (int32_t, p1));
    BASE_REQUEST(GeneralResponse, addFriendGroup, (std::string, p0));
    BASE_REQUEST(GeneralResponse, removeFriendGroup, (int32_t, p0));
    // The group is a number and comes first, while moveFriendToGroup has its number second.
    BASE_REQUEST(GeneralResponse, renameFriendGroup, (int32_t, p0), (std::string, p1));
    BASE_REQUEST(GeneralResponse, addBlack, (std::string, p0));
    BASE_REQUEST(GeneralResponse, removeBlack, (std::string, p0));
};

} // namespace zizod
