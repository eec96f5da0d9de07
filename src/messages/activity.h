#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/campaign.h"
#include "messages/envelope.h"
#include "messages/world_boss.h"

namespace zizod {

/// A tab of the activity hub.
struct PartyTypeDto : Record {
    static constexpr int32_t PartyType_Null = 0;
    static constexpr int32_t PartyType_Bonfire = 1;
    static constexpr int32_t PartyType_FindAxe = 2;
    static constexpr int32_t PartyType_WorldBoon = 3;
    static constexpr int32_t PartyType_InstanceRewardRate = 4;
    static constexpr int32_t PartyType_VipWeek = 5;
    static constexpr int32_t PartyType_Key = 6;
    static constexpr int32_t PartyType_FirstPayDouble = 7;
    static constexpr int32_t PartyType_UpgradePlayer = 8;
    static constexpr int32_t PartyType_DailyHeapPayment = 9;
    static constexpr int32_t PartyType_HeapPayment = 10;
    static constexpr int32_t PartyType_SeriesPayment = 11;
    static constexpr int32_t PartyType_SinglePayment = 12;

    int32_t partyId = 0;
    int32_t logicId = 0;
    int32_t icon = 0;
    bool reward = false;
    int32_t partyType = 0;
    bool newStatus = false;
    bool hotStatus = false;
    int32_t index = 0;
    RECORD(PartyTypeDto, Record, "com.trelo.zizod.party.msg.PartyTypeDto", partyId, logicId, icon, reward, partyType,
           newStatus, hotStatus, index)
};

/// A reward row of an activity.
struct PartyRewardDto : Record {
    Many<int32_t> conditions;
    Many<Ref<PackUnitDto>> rewards;
    int32_t index = 0;
    bool finish = false;
    bool canReward = false;
    int32_t sum = 0;
    RECORD(PartyRewardDto, Record, "com.trelo.zizod.party.msg.PartyRewardDto", conditions, rewards, index, finish,
           canReward, sum)
};

/// An activity that the server defines, with its reward rows.
struct PartyDto : GeneralResponse {
    static constexpr int32_t PartyLogicType_Null = 0;
    static constexpr int32_t PartyLogicType_OncePayment = 1;
    static constexpr int32_t PartyLogicType_HeapPayment = 2;
    static constexpr int32_t PartyLogicType_LogonWeek = 3;
    static constexpr int32_t PartyLogicType_Instance = 4;
    static constexpr int32_t PartyLogicType_GetPet = 5;
    static constexpr int32_t PartyLogicType_UpgradePlayer = 6;
    static constexpr int32_t PartyLogicType_TopCapability = 7;
    static constexpr int32_t PartyLogicType_TopRivalWin = 8;
    static constexpr int32_t PartyLogicType_TopPvpMatchWin = 9;
    static constexpr int32_t PartyLogicType_InstanceRewardRate = 10;
    static constexpr int32_t PartyLogicType_SinglePayment = 11;
    static constexpr int32_t PartyLogicType_LogonDate = 12;
    static constexpr int32_t PartyLogicType_PlatformFirstPayment = 13;
    static constexpr int32_t PartyLogicType_PlatformHeapPayment = 14;
    static constexpr int32_t PartyLogicType_DailyHeapPayment = 15;
    static constexpr int32_t PartyLogicType_SeriesPayment = 16;

    std::string name;
    std::string message;
    int32_t logic = 0;
    Many<Ref<PartyRewardDto>> rewards;
    int32_t id = 0;
    std::string beginDate; // year-month-day; both dates empty: always on
    std::string endDate;
    std::string redirect;
    RECORD(PartyDto, GeneralResponse, "com.trelo.zizod.party.msg.PartyDto", name, message, logic, rewards, id,
           beginDate, endDate, redirect)
};

/// An activity's reward can now be claimed.
struct PartyRewardNotify : Record {
    int32_t partyId = 0;
    int32_t index = 0;
    RECORD(PartyRewardNotify, Record, "com.trelo.zizod.party.msg.PartyRewardNotify", partyId, index)
};

/// Answer to claiming an activity's reward.
struct GetPartyRewardDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(GetPartyRewardDto, GeneralResponse, "com.trelo.zizod.party.msg.GetPartyRewardDto", petOrItemDto)
};

/// The meal that restores stamina.
struct BonfireInfoDto : GeneralResponse {
    int32_t flag = 0; // 0 ready, 2 taken, else not now
    int32_t strength = 0;
    int32_t missBonfireStrength = 0;
    RECORD(BonfireInfoDto, GeneralResponse, "com.trelo.zizod.party.msg.BonfireInfoDto", flag, strength,
           missBonfireStrength)
};

/// The axe hunt, a lottery for diamonds.
struct FindAxeDto : GeneralResponse {
    std::string beginDate;
    std::string endDate;
    int32_t lastTimes = 0;
    int32_t rewardMix = 0; // the price of a try
    int32_t rewardMax = 0;
    RECORD(FindAxeDto, GeneralResponse, "com.trelo.zizod.party.msg.FindAxeDto", beginDate, endDate, lastTimes,
           rewardMix, rewardMax)
};

/// The diamonds that one try of the axe hunt offers.
struct TryFindAxeDto : GeneralResponse {
    int32_t getPoint = 0;
    RECORD(TryFindAxeDto, GeneralResponse, "com.trelo.zizod.party.msg.TryFindAxeDto", getPoint)
};

/// Answer to accepting a try of the axe hunt.
struct FindAxeConfirmDto : GeneralResponse {
    Ref<PetOrItemDto> reward;
    Ref<FindAxeDto> findAxeDto;
    RECORD(FindAxeConfirmDto, GeneralResponse, "com.trelo.zizod.party.msg.FindAxeConfirmDto", reward, findAxeDto)
};

/// The weekend packs for VIPs; a row's conditions are VIP level, price and worth.
struct VipWeekDto : GeneralResponse {
    int32_t lastTime = 0;
    Many<Ref<PartyRewardDto>> rewards;
    RECORD(VipWeekDto, GeneralResponse, "com.trelo.zizod.party.msg.VipWeekDto", lastTime, rewards)
};

/// Answer to buying a weekend pack.
struct GetVipWeekRewardDto : GeneralResponse {
    Ref<PetOrItemDto> reward;
    Ref<VipWeekDto> vipWeekDto;
    RECORD(GetVipWeekRewardDto, GeneralResponse, "com.trelo.zizod.party.msg.GetVipWeekRewardDto", reward, vipWeekDto)
};

/// A row of the server fund.
struct WorldBoonRewardDto : Record {
    static constexpr int32_t RewardStatus_Collected = 0, RewardStatus_Enable = 1, RewardStatus_Disable = 2;

    int32_t index = 0;
    int32_t limit = 0;
    Many<Ref<PackUnitDto>> rewards;
    int32_t status = 0;
    RECORD(WorldBoonRewardDto, Record, "com.trelo.zizod.party.msg.WorldBoonRewardDto", index, limit, rewards, status)
};

/// The server fund: payouts by the buyer's level, and rewards for all by the number of buyers.
struct WorldBoonDto : GeneralResponse {
    int32_t worldBoonCount = 0;
    Many<Ref<WorldBoonRewardDto>> fundRewards;
    Many<Ref<WorldBoonRewardDto>> worldBoonRewards;
    std::string beginDate;
    std::string endDate;
    bool hasPay = false;
    RECORD(WorldBoonDto, GeneralResponse, "com.trelo.zizod.party.msg.WorldBoonDto", worldBoonCount, fundRewards,
           worldBoonRewards, beginDate, endDate, hasPay)
};

/// Answer to claiming a row of the fund.
struct GetWorldBoonReward : GeneralResponse {
    Ref<PetOrItemDto> reward;
    Ref<WorldBoonDto> worldBoonDto;
    RECORD(GetWorldBoonReward, GeneralResponse, "com.trelo.zizod.party.msg.GetWorldBoonReward", reward, worldBoonDto)
};

/// The gift for the first top-up.
struct FristPayPackDto : GeneralResponse {
    int32_t fristPayStatus = 0; // 0 no top-up yet, 1 ready, 2 claimed
    Many<Ref<PackUnitDto>> rewards;
    RECORD(FristPayPackDto, GeneralResponse, "com.trelo.zizod.party.msg.FristPayPackDto", fristPayStatus, rewards)
};

/// Answer to redeeming a gift code.
struct KeyRewardDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(KeyRewardDto, GeneralResponse, "com.trelo.zizod.party.msg.KeyRewardDto", petOrItemDto)
};

/// An activity instance, or the world boss.
struct PartyInstanceDto : GeneralResponse {
    static constexpr int32_t InstanceType_Main = 0;
    static constexpr int32_t InstanceType_Boss = 1;
    static constexpr int32_t InstanceType_Equip = 2;
    static constexpr int32_t InstanceType_Party = 3;
    static constexpr int32_t InstanceType_WorldBoss = 4;

    static constexpr int32_t Grade_NON = 0;
    static constexpr int32_t Grade_Easy = 1;
    static constexpr int32_t Grade_General = 2;
    static constexpr int32_t Grade_Difficult = 3;
    static constexpr int32_t Grade_Master = 4;
    static constexpr int32_t Grade_Chasm = 5;
    static constexpr int32_t Grade_Die = 6;

    Ref<InstanceDto> instance;
    int32_t id = 0;
    std::string name;
    std::string broadcast;
    int32_t icon = 0;
    int32_t count = 0; // fights left today
    int32_t depleteMoney = 0;
    int32_t depletePoint = 0;
    int32_t day = 0;
    int32_t type = 0;
    int32_t flag = 0;      // the world boss is 0 running, 1 killed, 2 over, 3 not yet started
    int32_t countDown = 0; // seconds to its end or start
    Ref<BattleMemberUnitDto> worldBossInfo;
    Many<Value> rewardItemInfo;
    std::string rewardItemStr;
    std::string dialog;
    std::string buttonName;
    std::string tips;
    std::string instanceIcon;
    bool inspire = false;
    bool protect = false;
    std::string inspireDeplete;
    std::string protectDeplete;
    std::string rule;
    std::string ruleTitle;
    int32_t openGrade = 0;
    int32_t openVipGrade = 0;
    std::string closeTip;
    int32_t openGroupId = 0;
    int32_t groupMaxId = 0;
    Many<Ref<GeneralBossRankRewardDto>> rewardDto;
    int32_t maxCount = 0;
    RECORD(PartyInstanceDto, GeneralResponse, "com.trelo.zizod.party.msg.PartyInstanceDto", instance, id, name,
           broadcast, icon, count, depleteMoney, depletePoint, day, type, flag, countDown, worldBossInfo,
           rewardItemInfo, rewardItemStr, dialog, buttonName, tips, instanceIcon, inspire, protect, inspireDeplete,
           protectDeplete, rule, ruleTitle, openGrade, openVipGrade, closeTip, openGroupId, groupMaxId, rewardDto,
           maxCount)
};

/// A battle in an activity instance.
struct PartyBattleDto : PvpBattleDto {
    static constexpr int32_t RewardType_Non = 0, RewardType_Damage = 1, RewardType_Round = 2;

    int32_t partyId = 0;
    int32_t rewardType = 0;
    int32_t conditionValue = 0;
    int32_t rewardValue = 0;
    int32_t effectsId = 0;
    RECORD(PartyBattleDto, PvpBattleDto, "com.trelo.zizod.party.msg.PartyBattleDto", partyId, rewardType,
           conditionValue, rewardValue, effectsId)
};

/// The end of a battle in an activity instance.
struct PartyInstanceRewardResult : RewardResult {
    Ref<PetOrItemDto> petOrItemDto;
    RECORD(PartyInstanceRewardResult, RewardResult, "com.trelo.zizod.party.msg.PartyInstanceRewardResult", petOrItemDto)
};

} // namespace zizod
