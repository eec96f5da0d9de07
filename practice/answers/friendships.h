#pragma once

#include "practice/visit.h"

/// What other features may know of friendship. It is mutual, and the same for people and accounts.
namespace zizod::practice {

/// In the order in which they became his friends.
std::vector<Visit*> friendsOf(Visit& player);
bool areFriends(Visit& one, const Visit& other);

/// Whether others see him as online: an account while a client plays it, a person as the world tells, and for good
/// once he has accepted an application.
bool seemsOnline(Visit& player);

} // namespace zizod::practice
