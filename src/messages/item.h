#pragma once

#include "messages/backpack.h"
#include "messages/card.h"
#include "messages/envelope.h"

namespace zizod {

/// Answer to using an item: what it gave and what is left of its stack.
struct ItemLogicResult : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(ItemLogicResult, GeneralResponse, "com.trelo.zizod.item.msg.ItemLogicResult", petOrItemDto)
};

/// Answer to using a rename card.
struct ItemLogicResult_3 : ItemLogicResult {
    std::string newNickName;
    RECORD(ItemLogicResult_3, ItemLogicResult, "com.trelo.zizod.item.msg.ItemLogicResult_3", newNickName)
};

/// Answer to using an item that replaces a card in battle.
struct ItemLogicResult_4 : ItemLogicResult {
    Ref<ZizodDto> newZizod;
    int32_t zizodIndex = 0;
    RECORD(ItemLogicResult_4, ItemLogicResult, "com.trelo.zizod.item.msg.ItemLogicResult_4", newZizod, zizodIndex)
};

/// Answer to using an item that enlarges the backpack.
struct ItemLogicResult_6 : ItemLogicResult {
    int32_t capacity = 0;
    RECORD(ItemLogicResult_6, ItemLogicResult, "com.trelo.zizod.item.msg.ItemLogicResult_6", capacity)
};

/// Another player has used an item.
struct ItemLogicResultNotify : Record {
    std::string actionId;
    Ref<ItemLogicResult> itemLogicResult;
    RECORD(ItemLogicResultNotify, Record, "com.trelo.zizod.item.msg.ItemLogicResultNotify", actionId, itemLogicResult)
};

} // namespace zizod
