#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"
#include "messages/pet.h"

namespace zizod {

/// A slot of a limited store.
struct OccultStoreItemDto : Record {
    static constexpr int32_t VirtualItem_Null = 0;
    static constexpr int32_t VirtualItem_Money = 1;
    static constexpr int32_t VirtualItem_Point = 2;
    static constexpr int32_t VirtualItem_Prestige = 3;
    static constexpr int32_t VirtualItem_ArenaPoint = 4;
    static constexpr int32_t VirtualItem_FriendPoint = 5;
    static constexpr int32_t VirtualItem_Exp = 6;
    static constexpr int32_t VirtualItem_Strength = 7;
    static constexpr int32_t VirtualItem_Score = 8;
    static constexpr int32_t VirtualItem_Contribute = 9;

    Ref<PackUnitDto> item;
    int32_t virtualItem = 0; // the currency, or 12 for honour badges
    int32_t virtualItemCount = 0;
    int32_t id = 0;
    bool sold = false;
    int32_t index = 0;
    int32_t recommend = 0; // 0 no mark, 1 recommended, 3 for VIPs
    int32_t vipLv = 0;
    int32_t count = 0;
    RECORD(OccultStoreItemDto, Record, "com.trelo.zizod.store.msg.OccultStoreItemDto", item, virtualItem,
           virtualItemCount, id, sold, index, recommend, vipLv, count)
};

/// A limited store.
struct OccultStoreDto : GeneralResponse {
    static constexpr int32_t StoreGroup_Occult = 0;
    static constexpr int32_t StoreGroup_Expedition = 1;
    static constexpr int32_t StoreGroup_Rival = 2;
    static constexpr int32_t StoreGroup_Medal = 3;
    static constexpr int32_t StoreGroup_Sociaty = 4;
    static constexpr int32_t StoreGroup_Discount = 5;

    Many<Ref<OccultStoreItemDto>> items;
    int32_t storeGroup = 0;
    bool open = false;
    int32_t oddRefreshTime = 0; // seconds until new goods come
    int32_t oddCloseTime = 0;   // seconds until it closes; 0: it stays open
    Many<Ref<OccultStoreItemDto>> previewItems;
    RECORD(OccultStoreDto, GeneralResponse, "com.trelo.zizod.store.msg.OccultStoreDto", items, storeGroup, open,
           oddRefreshTime, oddCloseTime, previewItems)
};

/// Answer to a purchase in a limited store.
struct BuyOccultStoreItemDto : GeneralResponse {
    static constexpr int32_t StoreGroup_Occult = 0;
    static constexpr int32_t StoreGroup_Expedition = 1;
    static constexpr int32_t StoreGroup_Rival = 2;
    static constexpr int32_t StoreGroup_Medal = 3;
    static constexpr int32_t StoreGroup_Sociaty = 4;
    static constexpr int32_t StoreGroup_Discount = 5;

    Ref<PetOrItemDto> getItem;
    int32_t storeGroup = 0;
    int32_t index = 0;
    RECORD(BuyOccultStoreItemDto, GeneralResponse, "com.trelo.zizod.store.msg.BuyOccultStoreItemDto", getItem,
           storeGroup, index)
};

/// Answer to paying for new goods.
struct RefreshStoreDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    Ref<ListDto> listDto;
    RECORD(RefreshStoreDto, GeneralResponse, "com.trelo.zizod.store.msg.RefreshStoreDto", petOrItemDto, listDto)
};

/// A limited store has opened for a while.
struct StartTempStoreNotify : Record {
    static constexpr int32_t StoreGroup_Occult = 0;
    static constexpr int32_t StoreGroup_Expedition = 1;
    static constexpr int32_t StoreGroup_Rival = 2;
    static constexpr int32_t StoreGroup_Medal = 3;
    static constexpr int32_t StoreGroup_Sociaty = 4;
    static constexpr int32_t StoreGroup_Discount = 5;

    int32_t stroeGroup = 0;
    RECORD(StartTempStoreNotify, Record, "com.trelo.zizod.store.msg.StartTempStoreNotify", stroeGroup)
};

/// A ware of the fixed shop, such as a VIP gift pack.
struct StoreItemDto : Record {
    int32_t id = 0;
    int32_t needGrade = 0;
    int32_t needMoney = 0;
    int32_t needArenaPoint = 0;
    int32_t needPoint = 0;
    int32_t needPrestige = 0;
    int32_t canBuyTimes = 0;
    int32_t maxBuyTimes = 0;
    std::string desc;
    Ref<PackUnitDto> packUnit;
    int32_t vipLv = 0;
    int32_t buyCount = 0;
    int32_t sellType = 0;
    RECORD(StoreItemDto, Record, "com.trelo.zizod.store.msg.StoreItemDto", id, needGrade, needMoney, needArenaPoint,
           needPoint, needPrestige, canBuyTimes, maxBuyTimes, desc, packUnit, vipLv, buyCount, sellType)
};

/// Answer to a purchase in the fixed shop.
struct BuyItemDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(BuyItemDto, GeneralResponse, "com.trelo.zizod.store.msg.BuyItemDto", petOrItemDto)
};

/// Answer to a purchase of backpack room.
struct BuyCapacityDto : GeneralResponse {
    int32_t capacity = 0;
    RECORD(BuyCapacityDto, GeneralResponse, "com.trelo.zizod.store.msg.BuyCapacityDto", capacity)
};

/// The free draws left, and the milliseconds until the next.
struct StorePetCdTimeDto : GeneralResponse {
    int32_t lowPetCdTime = 0;
    int32_t highPetCdTime = 0;
    int32_t lowPetFreeTimes = 0;
    int32_t highPetFreeTimes = 0;
    RECORD(StorePetCdTimeDto, GeneralResponse, "com.trelo.zizod.store.msg.StorePetCdTimeDto", lowPetCdTime,
           highPetCdTime, lowPetFreeTimes, highPetFreeTimes)
};

/// What one pool can give.
struct StoreRandomDto : Record {
    Many<Ref<ZizodPackItemDto>> items;
    Many<Ref<PetDto>> pets;
    Many<Value> equips;
    Many<Ref<PackRuneDto>> runes;
    RECORD(StoreRandomDto, Record, "com.trelo.zizod.store.msg.StoreRandomDto", items, pets, equips, runes)
};

/// What the three pools can give.
struct StorePetDto : GeneralResponse {
    static constexpr int32_t BuyPetType_Low = 0;
    static constexpr int32_t BuyPetType_High = 1;
    static constexpr int32_t BuyPetType_Party = 2;
    static constexpr int32_t BuyPetType_Low10 = 3;
    static constexpr int32_t BuyPetType_High10 = 4;
    static constexpr int32_t BuyPetType_Party10 = 5;

    Ref<StoreRandomDto> low;
    Ref<StoreRandomDto> high;
    Ref<StoreRandomDto> party;
    RECORD(StorePetDto, GeneralResponse, "com.trelo.zizod.store.msg.StorePetDto", low, high, party)
};

/// Answer to a draw.
struct BuyPetDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    Ref<StorePetCdTimeDto> cdTime;
    int32_t type = 0;
    Ref<PetOrItemDto> goodsResult;
    int32_t drawCount = 0; // draws left until the pool's sure prize
    RECORD(BuyPetDto, GeneralResponse, "com.trelo.zizod.store.msg.BuyPetDto", petOrItemDto, cdTime, type, goodsResult,
           drawCount)
};

/// Answer to the tutorial's draw.
struct BuyPetForNewbieDto : GeneralResponse {
    static constexpr int32_t BuyPetForNewbieStatus_Success = 0, BuyPetForNewbieStatus_Done = 1;

    int32_t status = 0;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(BuyPetForNewbieDto, GeneralResponse, "com.trelo.zizod.store.msg.BuyPetForNewbieDto", status, petOrItemDto)
};

/// The draws left until a pool's sure prize.
struct DrawPetInfoDto : GeneralResponse {
    int32_t type = 0;
    int32_t drawCount = 0;
    RECORD(DrawPetInfoDto, GeneralResponse, "com.trelo.zizod.store.msg.DrawPetInfoDto", type, drawCount)
};

} // namespace zizod
