#pragma once

#include "base/value.h"

namespace zizod {

/// The player has touched the link of a team room in the chat: joins that room and opens it.
void followTeamInvitation(const Value& link);

} // namespace zizod
