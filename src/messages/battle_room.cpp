/*
 * Gathers the notices and waiting-room records of real-time battles into battleRoomRecords.
 */
#include "messages/battle_room.h"

#include "wire/record_family.h"

namespace zizod {

// PvpRoundResult and ChangeJokerResult, which some of these notices carry, are not in this family.
RECORD_FAMILY(battleRoomRecords, BattleStartNotify, MoraResultNotify, CountdownNotify, PvpRoundResultNotify,
              ActiveSkillResult2Notify, ChangeJokerResultNotify, ChangeTableJokerResultNotify, BattleChatNotify,
              BattleMembeInOutNotify, BattleMemberExitNotify, RandomBattleTimeoutNotify, BattleRoomPlayerDto,
              BattleRoomDto, BattleRoomNotify)

} // namespace zizod
