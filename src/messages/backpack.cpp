/*
 * Gathers the records for items, stacks and backpack changes into backpackRecords.
 */
#include "messages/backpack.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(backpackRecords, PackUnitDto, BackpackChangeDto, PetOrItemDto, ZizodBackpackDto, SellItemDto,
              ZizodItemDto, ZizodPackItemDto)

} // namespace zizod
