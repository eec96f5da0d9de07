/*
 * Carries the monthly sign-in calendar in two forms. LogonRewardDto holds full DayRewardDto
 * entries with their rewards, while LogonRewardStatusDto and GetLogonRewardDto hold the shorter
 * DayStatus, which has just a day and its state. Both entry types share the fields day and
 * rewardStatus and the same status numbers, so a state means the same in either form.
 */
#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A day of the sign-in calendar.
struct DayRewardDto : Record {
    // Collected is 0, which is also the default of rewardStatus, so an entry whose state was never
    // set reads as collected, not as claimable.
    static constexpr int32_t RewardStatus_Collected = 0;
    static constexpr int32_t RewardStatus_Enable = 1;
    static constexpr int32_t RewardStatus_Disable = 2;
    static constexpr int32_t RewardStatus_Miss = 3;
    static constexpr int32_t RewardStatus_VIP = 4;

    int32_t day = 0;
    int32_t rewardStatus = 0;
    bool precious = false;
    Many<Ref<PackUnitDto>> reward;
    int32_t missPrice = 0;
    int32_t doubleVipLv = 0;
    RECORD(DayRewardDto, Record, "com.trelo.zizod.logon.msg.DayRewardDto", day, rewardStatus, precious, reward,
           missPrice, doubleVipLv)
};

/// A day's new state.
struct DayStatus : Record {
    // Repeats the values of DayRewardDto; a change to one list must be made in the other too.
    static constexpr int32_t RewardStatus_Collected = 0;
    static constexpr int32_t RewardStatus_Enable = 1;
    static constexpr int32_t RewardStatus_Disable = 2;
    static constexpr int32_t RewardStatus_Miss = 3;
    static constexpr int32_t RewardStatus_VIP = 4;

    int32_t day = 0;
    int32_t rewardStatus = 0;
    RECORD(DayStatus, Record, "com.trelo.zizod.logon.msg.DayStatus", day, rewardStatus)
};

/// The month's sign-in calendar.
struct LogonRewardDto : GeneralResponse {
    int32_t curMonth = 0;
    int32_t rewardTimes = 0;
    int32_t missTimes = 0;
    Many<Ref<DayRewardDto>> rewards;
    RECORD(LogonRewardDto, GeneralResponse, "com.trelo.zizod.logon.msg.LogonRewardDto", curMonth, rewardTimes,
           missTimes, rewards)
};

/// The calendar's states without its rewards.
struct LogonRewardStatusDto : GeneralResponse {
    int32_t curMonth = 0;
    int32_t rewardTimes = 0;
    int32_t missTimes = 0;
    Many<Ref<DayStatus>> status;
    RECORD(LogonRewardStatusDto, GeneralResponse, "com.trelo.zizod.logon.msg.LogonRewardStatusDto", curMonth,
           rewardTimes, missTimes, status)
};

/// Answer to claiming days of the calendar.
struct GetLogonRewardDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    // States only: the days' rewards are not repeated here.
    Many<Ref<DayStatus>> rewardDays;
    int32_t rewardTimes = 0;
    int32_t missTimes = 0;
    RECORD(GetLogonRewardDto, GeneralResponse, "com.trelo.zizod.logon.msg.GetLogonRewardDto", petOrItemDto, rewardDays,
           rewardTimes, missTimes)
};

/// Whether a sign-in reward was found valid.
struct VerifyLogonRewardDto : GeneralResponse {
    // Starts false, so an answer that leaves it unset counts as not valid.
    bool success = false;
    RECORD(VerifyLogonRewardDto, GeneralResponse, "com.trelo.zizod.logon.msg.VerifyLogonRewardDto", success)
};

} // namespace zizod
