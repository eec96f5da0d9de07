/*
 * Declares the calls for opening a staked room, joining one by its id and inviting a friend.
 */
#pragma once

#include "connector/request.h"
#include "messages/battle_room.h"

namespace zizod {

/// Rooms in which diamonds are staked.
REQUEST_FAMILY(BetPvpAction, "/betpvp/") {
    REQUEST(BattleRoomDto, createRoom, (int32_t, bet), (std::string, heroIds));
    // Takes the room alone; the heroes are named only in joinRoom.
    REPEATABLE(GeneralResponse, beforeJoin, (int32_t, roomId));
    REQUEST(GeneralResponse, joinRoom, (int32_t, roomId), (std::string, heroIds));
    REQUEST(GeneralResponse, inviteToFriend, (std::string, toId));
};

} // namespace zizod
