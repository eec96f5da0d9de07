// The doors to the fights beside the map.
#include "features/campaign/open_campaign.h"

#include "connector/actions/team_battle_action.h"
#include "connector/ask.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/expedition/expedition_enemy_win.h"
#include "features/campaign/expedition/expedition_scene.h"
#include "features/campaign/special/special_instance_scene.h"
#include "features/campaign/special/special_offers.h"
#include "features/campaign/special/world_boss_result_win.h"
#include "features/campaign/team/team_battle_room_win.h"
#include "features/campaign/team/team_battle_win.h"
#include "ui/scenes.h"

namespace zizod {

void openSpecialStages(int index) {
    if (specialStagesGate.admits()) openWindow<SpecialInstanceScene>(index);
}

// A boss that is known is opened by his id through openStage(), without asking specialStagesGate
// here. Without one the list opens at its first entry, and there the gate applies.
void openWorldBoss() {
    const auto boss = InstanceData::getWorldBoss();
    boss ? openStage(boss->id) : openSpecialStages();
}

void offerSpecialAttempt(const PartyInstanceDto& entry, Callback<> bought) { offerAttempt(entry, std::move(bought)); }

void openBossResult(Ref<RewardResult> reward, int skeletonId) {
    openWindow<WorldBossResultWin>(std::move(reward), skeletonId);
}

void openExpedition(bool playEffect) {
    if (expeditionGate.admits()) ExpeditionScene::open(playEffect);
}

void openExpeditionEnemy(int pointId) { openWindow<ExpeditionEnemyWin>(pointId); }

// The gate is asked before the request, so a player it refuses sends nothing.
void openTeamBattle() {
    if (!teamBattleGate.admits()) return;
    // The cast gives null for a reply that is a room, so the lobby opens only for a player without
    // one. The room is asked of TeamBattleDatas once the city is shown and not taken from the
    // reply, because a push may have replaced it by then.
    const auto show = [](TeamBattleDto& reply) {
        Scenes::showCityThen([lobby = as<NotHaveTeamDto>(reply)] {
            if (lobby) openWindow<TeamBattleWin>(lobby);
            if (TeamBattleDatas::haveTeamDto()) openWindow<TeamBattleRoomWin>();
        });
    };
    ask(TeamBattleAction::dto(), "获取组度信息")
        // Stored at once: pushes about the seats may come while the city is on its way.
        .apply([](TeamBattleDto& reply) { TeamBattleDatas::haveTeamDto(as<HaveTeamDto>(reply)); })
        .then(Scenes::stay(), show);
}

// The room is stored before it is shown: its window reads it from TeamBattleDatas and closes
// itself when there is none.
void enterTeamRoom(const Request<HaveTeamDto>& request) {
    const auto show = [] {
        if (openedWindow<TeamBattleRoomWin>()) return;
        // The lobby goes only when the room is shown, and is looked up at that moment, since it
        // may have been closed in between.
        openWindow<TeamBattleRoomWin>()->whenShown([] {
            if (const auto lobby = openedWindow<TeamBattleWin>()) lobby->close();
        });
    };
    ask(request, "获取组度信息")
        .apply([](HaveTeamDto& room) { TeamBattleDatas::haveTeamDto(&room); })
        .then(Scenes::stay(), show);
}

} // namespace zizod
