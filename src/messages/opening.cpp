/*
 * Groups the server-opening event's records as openingRecords: its days, tabs and tasks, its
 * pushes and the claim's answer.
 */
#include "messages/opening.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(openingRecords, PartyUnitDto, TagDto, PartyDayDto, CreateServerPartyStatusDto, CreateServerPartyDto,
              PartyUnitMiniDto, CreateServerPartyMiniDto, CreateServerPartyRewardNotify, CreateServerPartySummaryDto,
              GetCreateServerPartyRewardDto)

} // namespace zizod
