/*
 * Gathers the eleven records declared in the header, ten row types and DataCacheDto, into the one
 * family tablesRecords.
 */
#include "messages/tables.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(tablesRecords, StaticPlayerGrade, StaticNewbieStep, StaticVip, StaticConditionDesc, StaticHelpInfo,
              StaticYoke, StaticFateWeaponFoster, StaticRecommendHero, StaticRecommendLineup, StaticEquipSet,
              DataCacheDto)

} // namespace zizod
