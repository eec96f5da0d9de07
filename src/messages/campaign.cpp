/*
 * Gathers the records of stages, areas, chests and sweeps into campaignRecords.
 */
#include "messages/campaign.h"

#include "wire/record_family.h"

namespace zizod {

// PartyInstanceDto, which AllInstanceDto holds in partys, belongs to activityRecords.
RECORD_FAMILY(campaignRecords, TreasureStoreDto, InstanceDto, AreaDto, BossInstanceNodeDto, BossInstanceDto,
              EquipInstanceDto, EquipInstancePayTimesDto, AllInstanceDto, AreaStarBoxDto, AreaStarBoxListDto,
              InstanceClearResult, OpenBoxDto, StarRewardDto, PvpBattleForItemDto)

} // namespace zizod
