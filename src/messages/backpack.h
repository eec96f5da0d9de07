#pragma once

#include "messages/envelope.h"

namespace zizod {

/// Anything the player can own or be given: the base of item stacks, gear, heroes and looks.
struct PackUnitDto : GeneralResponse {
    std::string packId; // its key in the backpack
    std::string name;
    std::string packType;
    int32_t staticId = 0; // its id in the catalogue; in rewards and costs a currency is a unit with a VirtualItem id
    int32_t count = 0;
    RECORD(PackUnitDto, GeneralResponse, "com.trelo.zizod.backpack.msg.PackUnitDto", packId, name, packType, staticId,
           count)
};

/// What has changed in the backpack, as whole new states, so that applying it twice does no harm.
struct BackpackChangeDto : Record {
    Many<Ref<PackUnitDto>> modifyPacks;
    Many<std::string> deletePacks; // the packId of each unit that is gone
    RECORD(BackpackChangeDto, Record, "com.trelo.zizod.backpack.msg.BackpackChangeDto", modifyPacks, deletePacks)
};

/// What an operation gave, to be shown, and the change of the backpack that goes with it.
struct PetOrItemDto : GeneralResponse {
    Many<Ref<PackUnitDto>> addPackUnit;
    Ref<BackpackChangeDto> backpackChange;
    RECORD(PetOrItemDto, GeneralResponse, "com.trelo.zizod.msg.PetOrItemDto", addPackUnit, backpackChange)
};

/// The whole backpack, asked for once after the login.
struct ZizodBackpackDto : GeneralResponse {
    int32_t capacity = 0;
    Many<Ref<PackUnitDto>> packs;
    RECORD(ZizodBackpackDto, GeneralResponse, "com.trelo.zizod.backpack.msg.ZizodBackpackDto", capacity, packs)
};

/// Answer to a sale: the stack's new state and the gold received.
struct SellItemDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(SellItemDto, GeneralResponse, "com.trelo.zizod.backpack.msg.SellItemDto", petOrItemDto)
};

/// A row of the item catalogue.
struct ZizodItemDto : Record {
    static constexpr int32_t UseType_Common = 0, UseType_Pve = 1, UseType_Pvp = 2, UseType_Battle = 3;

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

    int32_t id = 0;
    std::string name;
    std::string desc;
    std::string comeFrom; // its sources, each "level|kind:parameter", joined by ","
    int32_t icon = 0;
    int32_t useType = 0;
    int32_t logicType1 = 0;          // what using it does; 0: it cannot be used
    Many<Ref<PackUnitDto>> subUnits; // the contents of a gift pack
    int32_t uses = 0;
    int32_t maxOverlay = 0;
    int32_t systemMoney = 0; // gold for each one sold
    int32_t quality = 0;
    int32_t costRuneExp = 0;
    std::string sundry; // "kind:parameter"; "1:hero" marks a hero's fragment
    int32_t petExpValue = 0;
    int32_t closeExpValue = 0;
    int32_t equipExpValue = 0;
    int32_t flashtype = 0; // backpack category: 2 hero fragment, 3 equipment material, 4 hero food
    RECORD(ZizodItemDto, Record, "com.trelo.zizod.item.msg.ZizodItemDto", id, name, desc, comeFrom, icon, useType,
           logicType1, subUnits, uses, maxOverlay, systemMoney, quality, costRuneExp, sundry, petExpValue,
           closeExpValue, equipExpValue, flashtype)
};

/// A stack of one item; the same item may fill several stacks.
struct ZizodPackItemDto : PackUnitDto {
    Ref<ZizodItemDto> item;
    RECORD(ZizodPackItemDto, PackUnitDto, "com.trelo.zizod.item.msg.ZizodPackItemDto", item)
};

} // namespace zizod
