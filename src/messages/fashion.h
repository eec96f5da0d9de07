#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A look of the player: a starting role, a fashion or a prize.
struct StaticPlayerRole : Record {
    static constexpr int32_t Gender_Female = 0, Gender_Male = 1;

    static constexpr int32_t RoleType_INIT = 0, RoleType_OTHER = 1, RoleType_PvpQualifying = 2;

    int32_t id = 0;
    std::string desc;
    std::string name;
    int32_t gender = 0;
    int32_t icon = 0;
    int32_t icon2 = 0;
    int32_t spine = 0;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    std::string origin;
    std::string sellPrice;
    std::string buyPrice; // costs, each "kind:item:count", joined by ","
    int32_t type = 0;
    int32_t time = 0;
    int32_t defaultId = 0; // the look worn again when this one runs out
    int32_t critAttack = 0;
    int32_t critHurt = 0;
    int32_t critDefend = 0;
    RECORD(StaticPlayerRole, Record, "com.trelo.zizod.data.StaticPlayerRole", id, desc, name, gender, icon, icon2,
           spine, attack, hp, armor, backHp, origin, sellPrice, buyPrice, type, time, defaultId, critAttack, critHurt,
           critDefend)
};

/// A look as a unit of the backpack.
struct PackRoleDto : PackUnitDto {
    Ref<StaticPlayerRole> role;
    int32_t time = 0; // seconds left; 0: for good
    RECORD(PackRoleDto, PackUnitDto, "com.trelo.zizod.godSoul.msg.PackRoleDto", role, time)
};

/// A look that the player owns.
struct FashionInfoDto : GeneralResponse {
    int32_t id = 0;
    int32_t time = 0; // seconds left; 0: for good
    RECORD(FashionInfoDto, GeneralResponse, "com.trelo.zizod.godSoul.msg.FashionInfoDto", id, time)
};

/// Answer to buying a look.
struct BuyFashionDto : GeneralResponse {
    Ref<ListDto> fashionInfos; // of FashionInfoDto
    int32_t inFashionId = 0;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(BuyFashionDto, GeneralResponse, "com.trelo.zizod.godSoul.msg.BuyFashionDto", fashionInfos, inFashionId,
           petOrItemDto)
};

/// The look that the player now wears; a reply and a push.
struct ChangeFashionDto : GeneralResponse {
    Many<int32_t> fashionIds;
    int32_t inFashionId = 0;
    RECORD(ChangeFashionDto, GeneralResponse, "com.trelo.zizod.godSoul.msg.ChangeFashionDto", fashionIds, inFashionId)
};

/// A friend wears another look.
struct ChangeFashionNotify : Record {
    std::string friendId;
    int32_t inUseFashionId = 0;
    RECORD(ChangeFashionNotify, Record, "com.trelo.zizod.godSoul.msg.ChangeFashionNotify", friendId, inUseFashionId)
};

/// The looks that the player owns have changed.
struct FashionNotify : Record {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(FashionNotify, Record, "com.trelo.zizod.msg.FashionNotify", petOrItemDto)
};

/// The god soul with its four tracks: 1 attack, 2 life, 3 armour, 4 regeneration.
struct GodSoulInfoDto : GeneralResponse {
    int32_t lv1 = 0;
    int32_t exp1 = 0;
    int32_t currentAttack = 0;
    int32_t afterAttack = 0;
    int32_t lv2 = 0;
    int32_t exp2 = 0;
    int32_t currentHp = 0;
    int32_t afterHp = 0;
    int32_t lv3 = 0;
    int32_t exp3 = 0;
    int32_t currentArmor = 0;
    int32_t afterArmor = 0;
    int32_t lv4 = 0;
    int32_t exp4 = 0;
    int32_t currentBackHp = 0;
    int32_t afterBackHp = 0;
    int32_t soulLv = 0;
    int32_t soulExp = 0;
    int32_t inFashionId = 0;
    int32_t expLimit = 0;
    Ref<ListDto> upLvPay;      // of PackUnitDto: the price of one fostering
    Ref<ListDto> fashionInfos; // of FashionInfoDto
    bool displayOldLv = false; // fostering waits until the player has reached lvLimit
    Ref<BackpackChangeDto> changeDto;
    std::string returnMsg;
    int32_t godSoulMaxLv = 0;
    int32_t lvLimit = 0;
    RECORD(GodSoulInfoDto, GeneralResponse, "com.trelo.zizod.godSoul.msg.GodSoulInfoDto", lv1, exp1, currentAttack,
           afterAttack, lv2, exp2, currentHp, afterHp, lv3, exp3, currentArmor, afterArmor, lv4, exp4, currentBackHp,
           afterBackHp, soulLv, soulExp, inFashionId, expLimit, upLvPay, fashionInfos, displayOldLv, changeDto,
           returnMsg, godSoulMaxLv, lvLimit)
};

/// Fostering the god soul has been blocked or set free.
struct GodSoulNotify : Record {
    bool displayOldLv = false;
    RECORD(GodSoulNotify, Record, "com.trelo.zizod.msg.GodSoulNotify", displayOldLv)
};

} // namespace zizod
