#pragma once

#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// The eight-player contest as this player sees it.
struct ContestDto : GeneralResponse {
    static constexpr int32_t ContestState_CLOSE = 0, ContestState_OPENING = 1;

    int32_t countDown = 0; // seconds until it closes or, while closed, opens
    Ref<ListDto> petDtos;  // of PetDto
    int32_t state = 0;
    bool enter = false;
    int32_t ticketType = 0;
    RECORD(ContestDto, GeneralResponse, "com.trelo.zizod.contest.msg.ContestDto", countDown, petDtos, state, enter,
           ticketType)
};

/// One match of the contest's bracket.
struct ContestMatchDto : GeneralResponse {
    static constexpr int32_t MatchType_Eighth = 0, MatchType_OneFourth = 1, MatchType_Champion = 2;

    static constexpr int32_t MatchState_Matching = 0;
    static constexpr int32_t MatchState_Waiting = 1;
    static constexpr int32_t MatchState_Playing = 2;
    static constexpr int32_t MatchState_Over = 3;

    static constexpr int32_t ZoneType_UpperHalf = 0, ZoneType_BottomHalf = 1;

    int32_t matchId = 0;
    int32_t matchType = 0;
    int32_t matchState = 0;
    std::string winPlayerId;
    int32_t zoneType = 0;
    std::string player1Id;
    int32_t player1RoleId = 0;
    std::string player2Id;
    int32_t player2RoleId = 0;
    Ref<TargetInfoDto> playerInfo1;
    Ref<TargetInfoDto> playerInfo2;
    RECORD(ContestMatchDto, GeneralResponse, "com.trelo.zizod.contest.msg.ContestMatchDto", matchId, matchType,
           matchState, winPlayerId, zoneType, player1Id, player1RoleId, player2Id, player2RoleId, playerInfo1,
           playerInfo2)
};

/// A contest room of eight players with its bracket.
struct ContestRoomDto : GeneralResponse {
    static constexpr int32_t RoomState_Alloting = 0;
    static constexpr int32_t RoomState_AccordStart = 1;
    static constexpr int32_t RoomState_Waiting = 2;
    static constexpr int32_t RoomState_Playing = 3;
    static constexpr int32_t RoomState_Over = 4;

    static constexpr int32_t TicketType_GOLD_5W = 0;
    static constexpr int32_t TicketType_GOLD_10W = 1;
    static constexpr int32_t TicketType_DFI_50 = 2;
    static constexpr int32_t TicketType_DFI_100 = 3;
    static constexpr int32_t TicketType_NON = 4;

    int32_t countDown = 0;
    Many<Ref<ContestMatchDto>> eighth;
    Many<Ref<ContestMatchDto>> oneFourth;
    Ref<ContestMatchDto> champion;
    int32_t prize = 0;
    int32_t roomState = 0;
    int32_t ticketType = 0;
    RECORD(ContestRoomDto, GeneralResponse, "com.trelo.zizod.contest.msg.ContestRoomDto", countDown, eighth, oneFourth,
           champion, prize, roomState, ticketType)
};

/// The heroes from whom everybody picks a line-up for contests and bets.
struct ContestStaticPetDto : GeneralResponse {
    Ref<ListDto> staticPets; // of PetDto
    RECORD(ContestStaticPetDto, GeneralResponse, "com.trelo.zizod.contest.msg.ContestStaticPetDto", staticPets)
};

/// The end of a contest match.
struct Pvp2ContestRewardResult : RewardResult {
    static constexpr int32_t MatchResult_OneFourth = 0, MatchResult_FINAL = 1, MatchResult_Champion = 2;

    int32_t matchType = 0;
    RECORD(Pvp2ContestRewardResult, RewardResult, "com.trelo.zizod.contest.msg.Pvp2ContestRewardResult", matchType)
};

/// The end of a battle for a stake.
struct BetPvp2RewardResult : RewardResult {
    int32_t winPoint = 0;
    int32_t lostPoint = 0;
    RECORD(BetPvp2RewardResult, RewardResult, "com.trelo.zizod.contest.bet.BetPvp2RewardResult", winPoint, lostPoint)
};

} // namespace zizod
