#pragma once

#include "base/scope.h"
#include "messages/team_battle.h"

namespace zizod {

/// Writes a line with the room's link into the world channel.
void inviteWorld(const HaveTeamDto& room);
/// Writes that line to a friend.
void inviteFriend(const HaveTeamDto& room, const std::string& friendId, Callback<> sent);

/// The player has touched the link of a team room in the chat: joins that room and opens it.
void followTeamInvitation(const Value& link);

} // namespace zizod
