#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// An offer that opens when an area's boss has fallen.
struct TreasureStoreDto : GeneralResponse {
    int32_t wareId = 0;
    Many<Ref<PackUnitDto>> packUnitDtos;
    std::string price; // "kind:item:diamonds"
    std::string discount;
    int32_t state = 0; // 0 locked, 1 open, 2 bought
    int32_t instanceId = 0;
    std::string discountPercent;
    RECORD(TreasureStoreDto, GeneralResponse, "com.trelo.zizod.battle.msg.TreasureStoreDto", wareId, packUnitDtos,
           price, discount, state, instanceId, discountPercent)
};

/// One stage.
struct InstanceDto : GeneralResponse {
    static constexpr int32_t InstanceType_Main = 0;
    static constexpr int32_t InstanceType_Boss = 1;
    static constexpr int32_t InstanceType_Equip = 2;
    static constexpr int32_t InstanceType_Party = 3;
    static constexpr int32_t InstanceType_WorldBoss = 4;

    int32_t id = 0;
    std::string name;
    int32_t type = 0;
    int32_t areaId = 0;
    std::string areaName;
    int32_t suggestCapability = 0;
    int32_t x = 0; // on the area's map, in design units
    int32_t y = 0;
    int32_t posType = 0;
    int32_t setId = 0;
    std::string preInstanceId; // stages to pass first, joined by ","
    int32_t needStrength = 0;
    bool repeat = false;
    int32_t infoIcon = 0;
    std::string twoStar; // conditions, each "condition,value", joined by ";"
    std::string threeStar;
    int32_t scoreUI = 0;
    int32_t spine = 0; // above 0: the stage is the area's boss
    std::string talk1;
    std::string talk2;
    std::string talk3;
    bool pass = false;
    Many<Ref<BattleDto>> battles;
    Many<Ref<PackUnitDto>> rewardItems;
    int32_t star = 0;
    bool star2 = false;
    bool star3 = false;
    Ref<TreasureStoreDto> treasureStoreDto;
    std::string tips;
    RECORD(InstanceDto, GeneralResponse, "com.trelo.zizod.battle.msg.InstanceDto", id, name, type, areaId, areaName,
           suggestCapability, x, y, posType, setId, preInstanceId, needStrength, repeat, infoIcon, twoStar, threeStar,
           scoreUI, spine, talk1, talk2, talk3, pass, battles, rewardItems, star, star2, star3, treasureStoreDto, tips)
};

/// One area of a map with its stages.
struct AreaDto : GeneralResponse {
    int32_t id = 0;
    std::string name;
    bool pass = false;
    Many<Ref<InstanceDto>> instances;
    RECORD(AreaDto, GeneralResponse, "com.trelo.zizod.battle.msg.AreaDto", id, name, pass, instances)
};

/// An elite stage with its attempts of the day.
struct BossInstanceNodeDto : InstanceDto {
    int32_t totalCount = 0;
    int32_t remainCount = 0;
    int32_t depletePoint = 0;
    RECORD(BossInstanceNodeDto, InstanceDto, "com.trelo.zizod.battle.msg.BossInstanceNodeDto", totalCount, remainCount,
           depletePoint)
};

/// All elite stages.
struct BossInstanceDto : GeneralResponse {
    Many<Ref<BossInstanceNodeDto>> intances;
    RECORD(BossInstanceDto, GeneralResponse, "com.trelo.zizod.battle.msg.BossInstanceDto", intances)
};

/// The equipment stages and their attempts.
struct EquipInstanceDto : GeneralResponse {
    Many<Ref<InstanceDto>> intances;
    int32_t totalCount = 0;
    int32_t challengeCount = 0;
    int32_t parentInstanceId = 0;
    int32_t payCount = 0;
    int32_t payMaxQuota = 0;
    int32_t depletePoint = 0;
    RECORD(EquipInstanceDto, GeneralResponse, "com.trelo.zizod.battle.msg.EquipInstanceDto", intances, totalCount,
           challengeCount, parentInstanceId, payCount, payMaxQuota, depletePoint)
};

/// The attempts at equipment stages alone.
struct EquipInstancePayTimesDto : GeneralResponse {
    int32_t totalCount = 0;
    int32_t challengeCount = 0;
    int32_t payCount = 0;
    int32_t payMaxQuota = 0;
    int32_t depletePoint = 0;
    RECORD(EquipInstancePayTimesDto, GeneralResponse, "com.trelo.zizod.battle.msg.EquipInstancePayTimesDto", totalCount,
           challengeCount, payCount, payMaxQuota, depletePoint)
};

/// The stages of all maps, asked for once after the login.
struct AllInstanceDto : GeneralResponse {
    Ref<ListDto> areas; // of AreaDto
    Ref<BossInstanceDto> bssses;
    Ref<EquipInstanceDto> equips;
    Ref<ListDto> partys; // of PartyInstanceDto
    RECORD(AllInstanceDto, GeneralResponse, "com.trelo.zizod.battle.msg.AllInstanceDto", areas, bssses, equips, partys)
};

/// A chest that opens at a number of stars.
struct AreaStarBoxDto : GeneralResponse {
    static constexpr int32_t AreaStarBoxState_CANNOT = 0, AreaStarBoxState_CANDRAW = 1, AreaStarBoxState_ISDRAW = 2;

    int32_t star = 0;
    int32_t state = 0;
    Many<Ref<PackUnitDto>> items;
    int32_t boxType = 0; // 1 copper, 2 silver, 3 gold
    int32_t index = 0;
    RECORD(AreaStarBoxDto, GeneralResponse, "com.trelo.zizod.battle.msg.AreaStarBoxDto", star, state, items, boxType,
           index)
};

/// The star chests of one area.
struct AreaStarBoxListDto : GeneralResponse {
    int32_t areaId = 0;
    int32_t star = 0;
    int32_t starMax = 0;
    Ref<ListDto> starBox; // of AreaStarBoxDto
    RECORD(AreaStarBoxListDto, GeneralResponse, "com.trelo.zizod.battle.msg.AreaStarBoxListDto", areaId, star, starMax,
           starBox)
};

/// The result of a sweep, a reward for each run.
struct InstanceClearResult : GeneralResponse {
    Many<Ref<PetOrItemDto>> petOrItems;
    int32_t beforeGrade = 0;
    int32_t afterGrade = 0;
    RECORD(InstanceClearResult, GeneralResponse, "com.trelo.zizod.battle.msg.InstanceClearResult", petOrItems,
           beforeGrade, afterGrade)
};

/// Answer to opening a chest of the expedition.
struct OpenBoxDto : GeneralResponse {
    int32_t instanceId = 0;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(OpenBoxDto, GeneralResponse, "com.trelo.zizod.battle.msg.OpenBoxDto", instanceId, petOrItemDto)
};

/// The reward for a stage's stars.
struct StarRewardDto : GeneralResponse {
    int32_t parentInstanceId = 0;
    int32_t starRewardFlag = 0;
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(StarRewardDto, GeneralResponse, "com.trelo.zizod.battle.msg.StarRewardDto", parentInstanceId, starRewardFlag,
           petOrItemDto)
};

/// The start of an activity's battle and what entering it cost.
struct PvpBattleForItemDto : GeneralResponse {
    Ref<BackpackChangeDto> backpackChangeDto;
    Ref<PvpBattleDto> pvpBattleDto;
    RECORD(PvpBattleForItemDto, GeneralResponse, "com.trelo.zizod.battle.msg.PvpBattleForItemDto", backpackChangeDto,
           pvpBattleDto)
};

} // namespace zizod
