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

    /// None without a room, or after the player has been sent out of it.
    static Ref<MemberUnitDto> ownSeat();
    /// The player has fought in the room, and can't leave it any more.
    static bool isOpen();
    /// He has all his wins of the day.
    static bool isFinish();

    static void memberJoined(Ref<JoinTeamRoomNotify> push);
    static void memberLeft(Ref<LeaveTeamRoomNotify> push);
    static void seatsChanged(Ref<ChangeMemberIndexNotify> push);
};

} // namespace zizod
