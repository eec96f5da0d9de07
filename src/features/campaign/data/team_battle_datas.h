#pragma once

#include "messages/team_battle.h"

namespace zizod {

/// The room of a team battle that the player sits in. Pushes about its seats do nothing while there is none.
class TeamBattleDatas {
public:
    static constexpr auto TEAMBATTLE_UPDATE = "Teambattle_update";

    static Ref<HaveTeamDto> haveTeamDto();
    /// Stores the room and, when there is one, posts `TEAMBATTLE_UPDATE`.
    static void haveTeamDto(Ref<HaveTeamDto> room);

    static void memberJoined(Ref<JoinTeamRoomNotify> push);
    static void memberLeft(Ref<LeaveTeamRoomNotify> push);
    static void seatsChanged(Ref<ChangeMemberIndexNotify> push);
};

} // namespace zizod
