#pragma once

#include "connector/request.h"
#include "features/common/door.h"
#include "messages/activity.h"
#include "messages/battle.h"
#include "messages/campaign.h"
#include "messages/team_battle.h"
#include "rules/gate_level.h"

#include <string>

namespace zizod {

inline constexpr Gate campaignGate{GateLevel::campaign};
inline constexpr Gate specialStagesGate{GateLevel::specialStages};
inline constexpr Gate expeditionGate{GateLevel::expedition};
inline constexpr Gate teamBattleGate{GateLevel::teamBattle};

/// Whether the map points the stage out.
enum class Highlight { no, yes };

/// The main map, at the stage to play next.
void openCampaign();
/// The elite map; ask `InstanceData::showBossInstance` first.
void openEliteMap();
/// The map at this stage, or the activity instances at the one with this id.
void openStage(int id, Highlight highlight = Highlight::no);
/// The same as the way back from a battle: a win is entered first, with the `star` text of its reward.
void returnToStage(int id, bool won = false, std::string stars = "0, 0, 0");
/// Puts what a sweep has brought into the backpack.
void collectSweep(const InstanceClearResult& result);
/// Shows what a sweep has brought.
void openSweepResult(Ref<InstanceClearResult> result);

/// The activity instances, with this entry of the list selected.
void openSpecialStages(int index = 0);
/// The same at the world boss. Also the way back from his battles.
void openWorldBoss();
/// Asks whether to buy one more attempt of an activity instance, and does so.
void offerSpecialAttempt(const PartyInstanceDto& entry, Callback<> bought);
/// Ends a battle against the world boss or a guild boss, whose figure it shows, and leads back from it.
void openBossResult(Ref<RewardResult> reward, int skeletonId);

/// Also the way back from its battles; after a win the scene plays its opening effect.
void openExpedition(bool playEffect = false);
void openExpeditionEnemy(int pointId);

/// The player's room, or the lobby without one. Also the way back from a team battle.
void openTeamBattle();
/// Joins or creates a room by this request, and opens it in place of the lobby.
void enterTeamRoom(const Request<HaveTeamDto>& request);

} // namespace zizod
