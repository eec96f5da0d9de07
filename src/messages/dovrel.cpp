/*
 * Supplies messageCatalogue() with the membership gifts and the answers to claiming them.
 */
#include "messages/dovrel.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(dovrelRecords, ActiveRewardDto, DaliyRewardDto, GradeRewardDto, GetActiveRewardDto, GetDaliyRewardDto,
              GetGradeRewardDto)

} // namespace zizod
