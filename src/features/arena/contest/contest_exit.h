#pragma once

#include "base/scope.h"

/// The ways out of the contest. Each keeps the contest's new record and lets held currencies into the bar; `left` then
/// runs if its owner still lives.
namespace zizod::ContestExit {

/// Before the draw, which returns the ticket, or after the final.
void leave(Scope& owner, std::function<void()> left);
void resign(Scope& owner, std::function<void()> left);
/// Warns first that the ticket is lost.
void offerToResign(Scope& owner, std::function<void()> left);

} // namespace zizod::ContestExit
