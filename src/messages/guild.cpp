/*
 * Groups the guild's records under the name guildRecords. A record type added to the header joins
 * the family only once it is listed here too.
 */
#include "messages/guild.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(guildRecords, SociatyMemberDto, SociatyDto, SociatyApplyJoinDto, SociatyNotify, SociatyBossDto,
              SociatyBossRankDto, SociatyBossRewardUnitDto, RewardAllotRecodeDto, SociatyBossRewardResult,
              StaticHappinessGain, DrinkRecordDto, HappinessRwardItemsDto, SociatyDrinkDto, DrinkRewardDto,
              SociatyTrainerDto, SociatyTrainerListDto, SociatyDiceDto, SociatyTechContributeDto, SociatyTechInfoDto)

} // namespace zizod
