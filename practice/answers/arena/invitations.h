#pragma once

#include "messages/qualifying.h"
#include "practice/visit.h"

/// Invitations to a duel or a bet. Each lasts until it is answered, its time is over, or its room has no free seat.
namespace zizod::practice {

class Room;

/// Lets one of the people take the free seat. Accounts come first: he leaves it free for a while, and for friends who
/// have been invited, or are just being chosen.
void awaitPerson(Room& room, int level, std::function<void()> seat);
/// Invites a friend who is online into the host's room; with a stake it is a bet's invitation. Refuses all else.
void inviteInto(const Room& room, const std::string& friendId);
/// The open invitations that he has got, with the seconds that are left.
std::vector<Ref<InviteBattleNotify>> invitationsTo(Visit& player);
/// Takes back all that he has sent for this room, and tells the invited.
void withdrawInvitations(Visit& sender, int roomId);

} // namespace zizod::practice
