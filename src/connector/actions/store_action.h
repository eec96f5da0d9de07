#pragma once

#include "connector/request.h"
#include "messages/backpack.h"
#include "messages/campaign.h"
#include "messages/payment.h"
#include "messages/store.h"

namespace zizod {

/// Draws, shops and purchases of stamina and room.
REQUEST_FAMILY(StoreAction, "/store/") {
    REPEATABLE(StorePetDto, storePetDto);
    REPEATABLE(StorePetCdTimeDto, storePetCdTimeDto);
    REQUEST(BuyCapacityDto, buyCapacity);
    REQUEST(GeneralResponse, buyPet, (int32_t, type)); // a BuyPetDto, or a BuyPetForNewbieDto for type -1
    REPEATABLE(ListDto, listStoreItem);                // of StoreItemDto
    REPEATABLE(ListDto, listPaymentItem);              // of PaymentItemDto
    REQUEST(BuyItemDto, buyItem, (int32_t, storeItemId));
    REQUEST(GeneralResponse, buyStrength);
    REPEATABLE(ListDto, occultStoreDto); // of OccultStoreDto
    REPEATABLE(OccultStoreDto, singleOccultStoreDto, (int32_t, storeGroup));
    REQUEST(RefreshStoreDto, refreshOccultStore, (int32_t, storeGroup));
    REQUEST(BuyOccultStoreItemDto, buyOccultStoreItem, (int32_t, storeGroup), (int32_t, storeItemId));
    REPEATABLE(ListDto, listTreasureStore); // of TreasureStoreDto
    REQUEST(PetOrItemDto, buyTreasureStore, (int32_t, wareId));
    REPEATABLE(ListDto, getDrawInfoListDto); // of DrawPetInfoDto
};

} // namespace zizod
