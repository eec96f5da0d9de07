/*
 * Hands the card and skill records to messageCatalogue() through cardRecords().
 */
#include "messages/card.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(cardRecords, ZizodDto, SkillDto, PetSkillDto)

} // namespace zizod
