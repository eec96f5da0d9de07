#pragma once

#include "base/value.h"

namespace zizod {

/// The player has touched the link of a bet in the chat: checks it, names the stake, and leads on to the line-up.
void followBetInvitation(const Value& link);

} // namespace zizod
