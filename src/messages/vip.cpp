/*
 * Gathers the records of VIP state and alchemy into the family vipRecords.
 */
#include "messages/vip.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(vipRecords, VipDto, VipLastTimeNotify, AlchemyDto, GetAlchemyDto)

} // namespace zizod
