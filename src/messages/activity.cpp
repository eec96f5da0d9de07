/*
 * Gathers the messages of the activity hub, from its tabs to its battles, into activityRecords.
 */
#include "messages/activity.h"

#include "wire/record_family.h"

namespace zizod {

// PartyBattleDto and PartyInstanceRewardResult extend records that battleRecords lists.
RECORD_FAMILY(activityRecords, PartyTypeDto, PartyRewardDto, PartyDto, PartyRewardNotify, GetPartyRewardDto,
              BonfireInfoDto, FindAxeDto, TryFindAxeDto, FindAxeConfirmDto, VipWeekDto, GetVipWeekRewardDto,
              WorldBoonRewardDto, WorldBoonDto, GetWorldBoonReward, FristPayPackDto, KeyRewardDto, PartyInstanceDto,
              PartyBattleDto, PartyInstanceRewardResult)

} // namespace zizod
