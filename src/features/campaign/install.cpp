/*
 * Connects the campaign's data holders to the game when it is set up. Login, the change of date,
 * changed day counts, server pushes and chat invitations are each led to a handler, and nothing is
 * computed here apart from two small adapters.
 */
#include "features/install.h"

#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/data/team_battle_datas.h"
#include "features/campaign/team/team_invitation.h"
#include "features/chat/data/chat_event.h"
#include "features/common/day_counts.h"
#include "messages/world_boss.h"
#include "shell/server_time.h"

namespace zizod {

namespace {

void worldBossChanged(Ref<WorldBossDieNotify> push) {
    // A push that doesn't report the death is ignored. One that does has the special instances
    // requested again.
    if (push->die) InstanceData::requestSpecialData();
}

} // namespace

void installCampaign(Installer& game) {
    game.hooks.campaignLoaded = InstanceData::receive;
    game.atLogin(InstanceData::catchUp);
    on(game.scope(), ServerTimeManager::DATE_CHANGE, InstanceData::beginDay);
    // Null stands for no team room. The same function serves the change of date and the login, so
    // both leave the holder in the same state.
    const auto forgetTeamRoom = [] { TeamBattleDatas::haveTeamDto(nullptr); };
    on(game.scope(), ServerTimeManager::DATE_CHANGE, forgetTeamRoom);
    game.atLogin(forgetTeamRoom); // Without a link he isn't told that he has lost it.
    whenDayCountsChange(game.scope(), InstanceData::dayCountsChanged);
    whenDayCountsChange(game.scope(), ExpeditionManager::dayCountsChanged);
    game.atLogin(ExpeditionManager::dayCountsChanged); // A day may have begun without a link.
    game.onPush<TreasureStoreDto>(InstanceData::treasureOffered);
    game.onPush<WorldBossDieNotify>(worldBossChanged);
    game.onPush<JoinTeamRoomNotify>(TeamBattleDatas::memberJoined);
    game.onPush<LeaveTeamRoomNotify>(TeamBattleDatas::memberLeft);
    game.onPush<ChangeMemberIndexNotify>(TeamBattleDatas::seatsChanged);
    on(game.scope(), ChatEvent::TEAM_BATTLE_WORLD_INVITE, followTeamInvitation);
    on(game.scope(), ChatEvent::TEAM_BATTLE_FRIEND_INVITE, followTeamInvitation);
}

} // namespace zizod
