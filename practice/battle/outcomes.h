#pragma once

#include "practice/battle/battles.h"

namespace zizod::practice {

Terms termsOf(const Challenge& challenge);

/// The stars of a stage or the reward of an activity so far; empty for the other kinds.
Ref<PveProcessResult> progressOf(const Outcome& outcome);

/// Pays what the battle itself brings, reports its events and lets the features hear of it. Returns the reward.
Ref<RewardResult> settle(Visit& player, Outcome outcome);

} // namespace zizod::practice
