#pragma once

#include "messages/campaign.h"
#include "messages/round.h"
#include "practice/visit.h"

namespace zizod::practice {

/// The stars beside the first, which the win itself is.
struct Stars {
    bool second = true, third = true;
};

/// Pays a won stage and keeps the best of its stars: gold, drops, and experience for the player and his main team.
Ref<PveRewardResult> winStage(Visit& player, int stageId, Stars stars = {});

/// The goals of a stage that he has met so far.
Stars starsOf(Visit& player, int stageId);
/// Refuses a stage that is locked, or can't be won so many times more.
void requireOpen(Visit& player, const InstanceDto& stage, int wins);

/// What one win drops: currencies and fragments always, the rest by its quality.
Units dropsOf(Visit& player, const InstanceDto& stage);

/// How often he may still win a stage today; none where there is no limit.
std::optional<int> attemptsLeft(Visit& player, const InstanceDto& stage);
/// Counts wins against that limit; a negative number gives attempts back.
void useAttempts(Visit& player, const InstanceDto& stage, int count);

} // namespace zizod::practice
