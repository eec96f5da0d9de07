/*
 * Gathers the message types of the limited stores, the fixed shop and the draws into one record
 * family, storeRecords.
 */
#include "messages/store.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(storeRecords, OccultStoreItemDto, OccultStoreDto, BuyOccultStoreItemDto, RefreshStoreDto,
              StartTempStoreNotify, StoreItemDto, BuyItemDto, BuyCapacityDto, StorePetCdTimeDto, StoreRandomDto,
              StorePetDto, BuyPetDto, BuyPetForNewbieDto, DrawPetInfoDto)

} // namespace zizod
