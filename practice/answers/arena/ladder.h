#pragma once

#include "practice/visit.h"

/// The one ladder of the realm. It begins with the world's people; an account joins its end at the arena's level.
namespace zizod::practice {

/// From 1 on; 0 for who is still too young for it.
int ladderPlace(Visit& player);

/// Everybody on it, from the first place on.
std::vector<Visit*> ladderOf(Realm& realm);

/// The two change places.
void swapOnLadder(Visit& one, Visit& other);

} // namespace zizod::practice
