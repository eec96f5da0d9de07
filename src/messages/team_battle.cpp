/*
 * Gathers the team room's records, both the answers derived from TeamBattleDto and the notices,
 * into the family teamBattleRecords.
 */
#include "messages/team_battle.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(teamBattleRecords, TeamBattleDto, MemberUnitDto, MonsterUnitDto, HaveTeamDto, NotHaveTeamDto,
              JoinTeamRoomNotify, LeaveTeamRoomNotify, ChangeMemberIndexNotify, LockTeamRoomNotify,
              TeamBattleInviteNotify, TeamBattlePetUnit, PveTeamBattleRewardResult)

} // namespace zizod
