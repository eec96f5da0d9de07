/*
 * Gathers the records of battle states, skills and results into battleRecords.
 */
#include "messages/battle.h"

#include "wire/record_family.h"

namespace zizod {

// AbstractBattleDto is listed beside the kinds that extend it.
RECORD_FAMILY(battleRecords, RewardResult, RoundResult, SkillResult, SkillBuffDto, ActiveSkillResult,
              ActiveSkillResult2, SkillStatusResult, BattleMemberUnitDto, BattleMemberDto, AbstractBattleDto,
              PveBattleDto, PvpBattleDto, Pvp2BattleDto, BattleDto, TargetInfoDto)

} // namespace zizod
