#pragma once

#include "messages/battle_room.h"

/// A battle may end while the player's link is down. His next login then leads to the city, and tells him so.
namespace zizod::MissedEnd {

/// The server repeats a missed end of a real-time battle at the login, before or after its answer.
void hear(const Ref<BattleMemberExitNotify>& notice);
/// Called as a login begins to load, while the former link's scene is still there. It speaks when the first scene
/// comes.
void tellAfterLogin();

} // namespace zizod::MissedEnd
