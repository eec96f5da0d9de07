#pragma once

#include "messages/campaign.h"
#include "messages/guild.h"
#include "practice/battle/battles.h"

/// Each kind of battle with its enemy from the world. These check nothing but that the enemy exists, and take nothing.
namespace zizod::practice {

/// A stage of any map as the world has it.
Ref<InstanceDto> stageOf(int stageId);
Ref<Challenge> stageChallenge(Visit& player, int stageId);

/// `grade` counts from 0. What is bought before goes into `mine->strikes` and `mine->suffers`.
Ref<Challenge> activityChallenge(Visit& player, int partyId, int grade);
/// With full life; what the boss has left goes into its member's `currentHp`.
Ref<Challenge> worldBossChallenge(Visit& player);
Ref<Challenge> guildBossChallenge(Visit& player, const SociatyBossDto& boss);
Ref<Challenge> expeditionChallenge(Visit& player, int pointId);
/// A seat's gift is made with `raise`.
Ref<Challenge> teamChallenge(Visit& player, int monsterId);
/// By rounds against the team that the other has left for it: `ladder` or `tournament`.
Ref<Challenge> lineupChallenge(BattleKind kind, Visit& player, Visit& other);
/// In real time, with their main teams: `tournament`, `ranked`, `invitation`, `contest`, `bet` or `random`.
Ref<Challenge> duelChallenge(BattleKind kind, Visit& first, Visit& second);

} // namespace zizod::practice
