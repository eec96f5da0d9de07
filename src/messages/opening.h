#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A task of the server-opening event, or the product of a sale tab.
struct PartyUnitDto : Record {
    static constexpr int32_t RewardStatus_Collected = 0;
    static constexpr int32_t RewardStatus_Enable = 1;
    static constexpr int32_t RewardStatus_Disable = 2;
    static constexpr int32_t RewardStatus_Expire = 3;

    int32_t id = 0;
    std::string name;
    std::string redirect;
    Many<Ref<PackUnitDto>> rewards;
    int32_t sum = 0;
    int32_t rewardType = 0; // 2: the player picks one of the rewards
    int32_t status = 0;
    int32_t logicId = 0;
    int32_t tagIndex = 0;
    RECORD(PartyUnitDto, Record, "com.trelo.zizod.party2.msg.PartyUnitDto", id, name, redirect, rewards, sum,
           rewardType, status, logicId, tagIndex)
};

/// A tab of one of the event's days.
struct TagDto : Record {
    int32_t tagIndex = 0;
    std::string tagName;
    Many<Ref<PartyUnitDto>> partys;
    int32_t day = 0;
    int32_t tagTemplate = 0; // 1 a sale, else tasks
    RECORD(TagDto, Record, "com.trelo.zizod.party2.msg.TagDto", tagIndex, tagName, partys, day, tagTemplate)
};

/// A day of the server-opening event.
struct PartyDayDto : Record {
    int32_t day = 0;
    Many<Ref<TagDto>> tagDtos;
    RECORD(PartyDayDto, Record, "com.trelo.zizod.party2.msg.PartyDayDto", day, tagDtos)
};

/// The city's button for a group of the server-opening event.
struct CreateServerPartyStatusDto : GeneralResponse {
    int32_t curDay = 0;
    bool enable = false;
    int32_t lastPartyTime = 0;
    int32_t lastRewardTime = 0;
    int32_t group = 0;
    std::string name;
    int32_t icon1 = 0;
    RECORD(CreateServerPartyStatusDto, GeneralResponse, "com.trelo.zizod.party2.msg.CreateServerPartyStatusDto", curDay,
           enable, lastPartyTime, lastRewardTime, group, name, icon1)
};

/// A group of the server-opening event in full.
struct CreateServerPartyDto : GeneralResponse {
    int32_t curDay = 0;
    bool enable = false;
    int32_t lastPartyTime = 0;
    int32_t lastRewardTime = 0;
    Many<Ref<PartyDayDto>> partyDayDtos;
    int32_t group = 0;
    int32_t icon2 = 0;
    int32_t icon3 = 0;
    RECORD(CreateServerPartyDto, GeneralResponse, "com.trelo.zizod.party2.msg.CreateServerPartyDto", curDay, enable,
           lastPartyTime, lastRewardTime, partyDayDtos, group, icon2, icon3)
};

/// A task's new progress.
struct PartyUnitMiniDto : Record {
    static constexpr int32_t RewardStatus_Collected = 0;
    static constexpr int32_t RewardStatus_Enable = 1;
    static constexpr int32_t RewardStatus_Disable = 2;
    static constexpr int32_t RewardStatus_Expire = 3;

    int32_t id = 0;
    int32_t sum = 0;
    int32_t status = 0;
    int32_t tagIndex = 0;
    int32_t day = 0;
    RECORD(PartyUnitMiniDto, Record, "com.trelo.zizod.party2.msg.PartyUnitMiniDto", id, sum, status, tagIndex, day)
};

/// The progress of a group, as a push.
struct CreateServerPartyMiniDto : GeneralResponse {
    int32_t curDay = 0;
    bool enable = false;
    int32_t lastPartyTime = 0;
    int32_t lastRewardTime = 0;
    Many<Ref<PartyUnitMiniDto>> partys;
    int32_t group = 0;
    RECORD(CreateServerPartyMiniDto, GeneralResponse, "com.trelo.zizod.party2.msg.CreateServerPartyMiniDto", curDay,
           enable, lastPartyTime, lastRewardTime, partys, group)
};

/// The reward of a task has changed its state.
struct CreateServerPartyRewardNotify : Record {
    static constexpr int32_t RewardStatus_Collected = 0;
    static constexpr int32_t RewardStatus_Enable = 1;
    static constexpr int32_t RewardStatus_Disable = 2;
    static constexpr int32_t RewardStatus_Expire = 3;

    int32_t partyId = 0;
    int32_t status = 0;
    int32_t day = 0;
    int32_t tagIndex = 0;
    int32_t group = 0;
    RECORD(CreateServerPartyRewardNotify, Record, "com.trelo.zizod.party2.msg.CreateServerPartyRewardNotify", partyId,
           status, day, tagIndex, group)
};

/// The red dot of a group.
struct CreateServerPartySummaryDto : Record {
    int32_t group = 0;
    bool hasChange = false;
    RECORD(CreateServerPartySummaryDto, Record, "com.trelo.zizod.party2.msg.CreateServerPartySummaryDto", group,
           hasChange)
};

/// Answer to claiming a task's reward.
struct GetCreateServerPartyRewardDto : GeneralResponse {
    int32_t partyId = 0;
    int32_t tagIndex = 0;
    Ref<PetOrItemDto> petOrItemDto;
    int32_t day = 0;
    RECORD(GetCreateServerPartyRewardDto, GeneralResponse, "com.trelo.zizod.party2.msg.GetCreateServerPartyRewardDto",
           partyId, tagIndex, petOrItemDto, day)
};

} // namespace zizod
