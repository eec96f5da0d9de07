#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A point on the expedition's map.
struct StaticExpedition : Record {
    int32_t id = 0;
    std::string name;
    std::string desc;
    int32_t posType = 0;
    int32_t x = 0;
    int32_t y = 0;
    int32_t battleBoxId = 0;
    std::string pathPoints;
    int32_t prePointId = 0;
    std::string floatCapability;
    int32_t bgId = 0;
    int32_t landType = 0; // 3 a chest, 4 cannot be touched, else a battle
    int32_t setId = 0;
    RECORD(StaticExpedition, Record, "com.trelo.zizod.data.StaticExpedition", id, name, desc, posType, x, y,
           battleBoxId, pathPoints, prePointId, floatCapability, bgId, landType, setId)
};

/// A point of the player's expedition and whether it is passed.
struct ExpeditionPointDto : GeneralResponse {
    Ref<StaticExpedition> pointData;
    bool pass = false;
    int32_t petGrade = 0;
    int32_t petIcon = 0;
    Many<Ref<PackUnitDto>> rewardItems;
    int32_t rewardType = 0;
    RECORD(ExpeditionPointDto, GeneralResponse, "com.trelo.zizod.expedition.msg.ExpeditionPointDto", pointData, pass,
           petGrade, petIcon, rewardItems, rewardType)
};

/// The player's expedition.
struct ExpeditionListDto : GeneralResponse {
    Many<Ref<ExpeditionPointDto>> point;
    int32_t isBattle = 0; // 0 until the team is locked
    int32_t refreshCount = 0;
    int32_t isRushed = 0; // 0: the vanguard can no longer be sent
    Many<Ref<PetOrItemDto>> petOrItems;
    int32_t beforeGrade = 0;
    int32_t afterGrade = 0;
    RECORD(ExpeditionListDto, GeneralResponse, "com.trelo.zizod.expedition.msg.ExpeditionListDto", point, isBattle,
           refreshCount, isRushed, petOrItems, beforeGrade, afterGrade)
};

/// A figure of a point's defender; the server derives it from the request envelope.
struct ExpeditionIconDto : GeneralRequest {
    int32_t grade = 0;
    int32_t icon = 0;
    int32_t quality = 0;
    int32_t score = 0;
    RECORD(ExpeditionIconDto, GeneralRequest, "com.trelo.zizod.expedition.msg.ExpeditionIconDto", grade, icon, quality,
           score)
};

/// The defender of a point.
struct ExpeditionInfoDto : GeneralResponse {
    std::string name;
    Ref<ExpeditionIconDto> master;
    Many<Ref<ExpeditionIconDto>> pets;
    RECORD(ExpeditionInfoDto, GeneralResponse, "com.trelo.zizod.expedition.msg.ExpeditionInfoDto", name, master, pets)
};

} // namespace zizod
