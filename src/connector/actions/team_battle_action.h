/*
 * Builds the requests whose paths begin with /teambattle/. For example, createTeamRoom(7) yields
 * the path /teambattle/createTeamRoom with the single argument 7, typed for a HaveTeamDto reply.
 */
#pragma once

#include "connector/request.h"
#include "messages/battle.h"
#include "messages/team_battle.h"

namespace zizod {

/// The rooms of three-player team battles.
REQUEST_FAMILY(TeamBattleAction, "/teambattle/") {
    // Marked, like preStartBattle, as fit to go out again when the fate of the first try is
    // unknown.
    REPEATABLE(TeamBattleDto, dto);
    REQUEST(HaveTeamDto, createTeamRoom, (int32_t, monsterId));
    REQUEST(HaveTeamDto, joinTeamRoom, (int32_t, monsterId));
    REQUEST(HaveTeamDto, joinTargetTeamRoom, (std::string, roomId));
    REQUEST(NotHaveTeamDto, leaveTeamRoom, (int32_t, monsterId));
    REQUEST(HaveTeamDto, changeMemberIndex, (int32_t, newIndex));
    REPEATABLE(ListDto, preStartBattle); // of TeamBattlePetUnit
    REQUEST(PvpBattleDto, startBattle);
    REQUEST(GeneralResponse, inviteFriend, (std::string, friendIds));
};

} // namespace zizod
