#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// A player on the arena's ladder.
struct RivalPlayerDto : GeneralResponse {
    int32_t rank = 0;
    Ref<BattleMemberDto> playerDto;
    RECORD(RivalPlayerDto, GeneralResponse, "com.trelo.zizod.rival.msg.RivalPlayerDto", rank, playerDto)
};

/// The daily reward of a range of places on the ladder.
struct RivalRankRewardDto : Record {
    int32_t id = 0;
    std::string desc;
    int32_t mixRank = 0;
    int32_t maxRank = 0;
    Ref<PetOrItemDto> reward;
    RECORD(RivalRankRewardDto, Record, "com.trelo.zizod.rival.msg.RivalRankRewardDto", id, desc, mixRank, maxRank,
           reward)
};

/// The arena as the player sees it: place, challenges left and opponents on offer.
struct RivalDto : GeneralResponse {
    int32_t quota = 0;
    Many<Ref<RivalPlayerDto>> competitor;
    int32_t buyQuotaTimes = 0;
    Ref<RivalRankRewardDto> rankReward;
    int32_t rank = 0;
    int32_t quotaMax = 0;
    RECORD(RivalDto, GeneralResponse, "com.trelo.zizod.rival.msg.RivalDto", quota, competitor, buyQuotaTimes,
           rankReward, rank, quotaMax)
};

/// The challenges left today.
struct LastRivalQuotaDto : GeneralResponse {
    int32_t quota = 0;
    RECORD(LastRivalQuotaDto, GeneralResponse, "com.trelo.zizod.rival.msg.LastRivalQuotaDto", quota)
};

/// Answer to buying challenges.
struct BuyRivalQuotaDto : GeneralResponse {
    int32_t quota = 0;
    int32_t buyQuotaTimes = 0;
    RECORD(BuyRivalQuotaDto, GeneralResponse, "com.trelo.zizod.rival.msg.BuyRivalQuotaDto", quota, buyQuotaTimes)
};

/// One of the player's past arena battles.
struct RivalLogDto : Record {
    static constexpr int32_t RivalLogType_Attack = 0, RivalLogType_Defend = 1;

    static constexpr int32_t RankChange_Up = 0, RankChange_Same = 1, RankChange_Down = 2;

    std::string id;
    std::string competitorId;
    std::string competitorName;
    int32_t logType = 0;
    bool win = false;
    std::string logTime; // milliseconds since 1970
    int32_t rewardArenaPoint = 0;
    int32_t rewardExp = 0;
    bool read = false;
    int32_t rank = 0;
    int32_t rankChange = 0;
    int32_t competitorGrade = 0;
    int32_t roleId = 0;
    RECORD(RivalLogDto, Record, "com.trelo.zizod.rival.msg.RivalLogDto", id, competitorId, competitorName, logType, win,
           logTime, rewardArenaPoint, rewardExp, read, rank, rankChange, competitorGrade, roleId)
};

/// The end of an arena challenge: how both places have changed.
struct RivalRewardResult : RewardResult {
    static constexpr int32_t RankChange_Up = 0, RankChange_Same = 1, RankChange_Down = 2;

    int32_t myUpRank = 0;
    int32_t myChange = 0;
    int32_t surpass_rank = 0;
    int32_t targetDownRank = 0;
    int32_t targetChange = 0;
    RECORD(RivalRewardResult, RewardResult, "com.trelo.zizod.rival.msg.RivalRewardResult", myUpRank, myChange,
           surpass_rank, targetDownRank, targetChange)
};

/// A reward for arena points.
struct RivalScoreRewardDto : Record {
    static constexpr int32_t RewardStatus_Doing = 0, RewardStatus_CanReward = 1, RewardStatus_HasReward = 2;

    int32_t id = 0;
    int32_t score = 0;
    Many<Ref<PackUnitDto>> reward;
    int32_t status = 0;
    RECORD(RivalScoreRewardDto, Record, "com.trelo.zizod.rival.msg.RivalScoreRewardDto", id, score, reward, status)
};

/// The player's arena points and the rewards for them.
struct RivalScoreDto : GeneralResponse {
    int32_t myScore = 0;
    Many<Ref<RivalScoreRewardDto>> rewards;
    RECORD(RivalScoreDto, GeneralResponse, "com.trelo.zizod.rival.msg.RivalScoreDto", myScore, rewards)
};

/// Answer to claiming a reward for arena points.
struct GetScoreRewardDto : GeneralResponse {
    int32_t rewardId = 0;
    Ref<PetOrItemDto> reward;
    RECORD(GetScoreRewardDto, GeneralResponse, "com.trelo.zizod.rival.msg.GetScoreRewardDto", rewardId, reward)
};

/// An opponent who is no longer on offer.
struct DeletRivalPlayerDto : GeneralResponse {
    std::string playerId;
    RECORD(DeletRivalPlayerDto, GeneralResponse, "com.trelo.zizod.rival.msg.DeletRivalPlayerDto", playerId)
};

/// An opponent on offer has entered or left a battle.
struct ChangeRivalPlayerStatusNotify : Record {
    std::string playerId;
    bool hasBattle = false;
    RECORD(ChangeRivalPlayerStatusNotify, Record, "com.trelo.zizod.rival.msg.ChangeRivalPlayerStatusNotify", playerId,
           hasBattle)
};

} // namespace zizod
