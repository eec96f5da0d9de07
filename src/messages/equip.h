#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// One of a hero's six equipment parts, which the player knows as runes.
struct EquipDto : Record {
    static constexpr int32_t EquipPart_Weapons = 0;
    static constexpr int32_t EquipPart_Armor = 1;
    static constexpr int32_t EquipPart_Trouser = 2;
    static constexpr int32_t EquipPart_Shoe = 3;
    static constexpr int32_t EquipPart_Jewelry = 4;
    static constexpr int32_t EquipPart_Medal = 5;

    static constexpr int32_t EquipType_General = 0, EquipType_Special = 1;

    int32_t icon = 0;
    int32_t part = 0;
    int32_t quality = 0;
    int32_t grade = 0;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    std::string name;
    int32_t type = 0;
    int32_t critAttack = 0;
    int32_t critHurt = 0;
    int32_t critDefend = 0;
    int32_t exp = 0;
    int32_t updateExp = 0;
    int32_t updateMoney = 0;
    Many<Ref<ZizodPackItemDto>> tenseiNeedItem; // materials of the next quality step
    int32_t factorLv = 0;                       // its stars
    Many<Ref<PackUnitDto>> factorNeedItem;      // materials of the next star
    int32_t gradeLimit = 0;
    int32_t petId = 0; // catalogue id of its hero
    int32_t unFactorUsePoint = 0;
    int32_t factorGradeLimit = 0;
    int32_t maxQuality = 0;
    int32_t maxFactorLv = 0;
    RECORD(EquipDto, Record, "com.trelo.zizod.equip.msg.EquipDto", icon, part, quality, grade, attack, hp, armor,
           backHp, name, type, critAttack, critHurt, critDefend, exp, updateExp, updateMoney, tenseiNeedItem, factorLv,
           factorNeedItem, gradeLimit, petId, unFactorUsePoint, factorGradeLimit, maxQuality, maxFactorLv)
};

/// Answer to strengthening a part.
struct ForgingEquipDto : GeneralResponse {
    Ref<EquipDto> equip;
    Ref<BackpackChangeDto> backpackChange;
    RECORD(ForgingEquipDto, GeneralResponse, "com.trelo.zizod.equip.msg.ForgingEquipDto", equip, backpackChange)
};

/// Answer to raising a part's quality.
struct TenseiEquipDto : GeneralResponse {
    Ref<EquipDto> equip;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(TenseiEquipDto, GeneralResponse, "com.trelo.zizod.equip.msg.TenseiEquipDto", equip, petOrItemDto)
};

/// A part as it would be with one more star.
struct PreviewFactorDto : GeneralResponse {
    Ref<EquipDto> equip;
    RECORD(PreviewFactorDto, GeneralResponse, "com.trelo.zizod.equip.msg.PreviewFactorDto", equip)
};

/// Answer to adding a star to a part, with a preview of the star after it.
struct FactorEquipDto : GeneralResponse {
    Ref<EquipDto> equip;
    Ref<PetOrItemDto> petOrItemDto;
    Ref<EquipDto> nextFactorEquip;
    RECORD(FactorEquipDto, GeneralResponse, "com.trelo.zizod.equip.msg.FactorEquipDto", equip, petOrItemDto,
           nextFactorEquip)
};

/// Answer to taking a star off a part, with what was given back.
struct UnFactorEquipDto : GeneralResponse {
    Ref<EquipDto> equip;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(UnFactorEquipDto, GeneralResponse, "com.trelo.zizod.equip.msg.UnFactorEquipDto", equip, petOrItemDto)
};

} // namespace zizod
