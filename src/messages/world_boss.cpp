/*
 * Gathers the records of boss boards, rewards and the boss's fall into the family
 * worldBossRecords.
 */
#include "messages/world_boss.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(worldBossRecords, WorldBossRankDto, WorldBossRankListDto, WorldBossRewardResult, WorldBossDieNotify,
              GeneralBossRankRewardDto)

} // namespace zizod
