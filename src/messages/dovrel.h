#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// The platform membership's gift for newcomers.
struct ActiveRewardDto : GeneralResponse {
    static constexpr int32_t RewardStatus_Collected = 0, RewardStatus_Enable = 1, RewardStatus_Disable = 2;

    Many<Ref<PackUnitDto>> reward;
    int32_t rewardStatus = 0;
    RECORD(ActiveRewardDto, GeneralResponse, "com.trelo.zizod.dovrel.msg.ActiveRewardDto", reward, rewardStatus)
};

/// The daily gift of one membership level.
struct DaliyRewardDto : Record {
    static constexpr int32_t RewardStatus_Collected = 0, RewardStatus_Enable = 1, RewardStatus_Disable = 2;

    int32_t zeltLv = 0;
    Many<Ref<PackUnitDto>> reward;
    int32_t rewardStatus = 0;
    RECORD(DaliyRewardDto, Record, "com.trelo.zizod.dovrel.msg.DaliyRewardDto", zeltLv, reward, rewardStatus)
};

/// A member's gift for reaching a player level.
struct GradeRewardDto : Record {
    static constexpr int32_t RewardStatus_Collected = 0, RewardStatus_Enable = 1, RewardStatus_Disable = 2;

    int32_t grade = 0;
    Many<Ref<PackUnitDto>> reward;
    int32_t rewardStatus = 0;
    RECORD(GradeRewardDto, Record, "com.trelo.zizod.dovrel.msg.GradeRewardDto", grade, reward, rewardStatus)
};

/// Answer to claiming the newcomer's gift.
struct GetActiveRewardDto : GeneralResponse {
    Ref<PetOrItemDto> result;
    RECORD(GetActiveRewardDto, GeneralResponse, "com.trelo.zizod.dovrel.msg.GetActiveRewardDto", result)
};

/// Answer to claiming a daily gift.
struct GetDaliyRewardDto : GeneralResponse {
    Ref<PetOrItemDto> result;
    int32_t zeltLv = 0;
    int32_t rewardStatus = 0;
    RECORD(GetDaliyRewardDto, GeneralResponse, "com.trelo.zizod.dovrel.msg.GetDaliyRewardDto", result, zeltLv,
           rewardStatus)
};

/// Answer to claiming the gift for a level.
struct GetGradeRewardDto : GeneralResponse {
    Ref<PetOrItemDto> result;
    int32_t grade = 0;
    int32_t rewardStatus = 0;
    RECORD(GetGradeRewardDto, GeneralResponse, "com.trelo.zizod.dovrel.msg.GetGradeRewardDto", result, grade,
           rewardStatus)
};

} // namespace zizod
