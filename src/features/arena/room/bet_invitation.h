#pragma once

#include "messages/qualifying.h"

namespace zizod {

/// Names the stake, and leads on to the line-up or refuses the invitation.
void offerBet(const Ref<InviteBattleNotify>& invitation);
/// The player has touched the link of a bet in the chat: checks it, names the stake, and leads on to the line-up.
void followBetInvitation(const Value& link);

} // namespace zizod
