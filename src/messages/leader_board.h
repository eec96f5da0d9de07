/*
 * Carries four rankings in one answer, each a list of rows paired with the player's own rank,
 * which can thus be read without searching the rows.
 */
#pragma once

#include "messages/envelope.h"
#include "messages/player.h"

namespace zizod {

/// A row of a ranking.
struct LeaderPlayerDto : GeneralResponse {
    Ref<ZizodPlayerDto> playerDto;
    // The row does not say what is counted: the same field means power in topCapability and wins
    // in topRivalWin, so keep track of the list it came from.
    int32_t amount = 0;
    int32_t rank = 0;
    RECORD(LeaderPlayerDto, GeneralResponse, "com.trelo.zizod.leaderboard.msg.LeaderPlayerDto", playerDto, amount, rank)
};

/// The rankings by power and by wins.
struct LeaderBoardDto : GeneralResponse {
    Many<Ref<LeaderPlayerDto>> topCapability;
    int32_t myCapabilityRank = 0;
    Many<Ref<LeaderPlayerDto>> topRivalWin;
    int32_t myRivalWinRank = 0;
    Many<Ref<LeaderPlayerDto>> topArenaRepeatWin;
    int32_t myArenaRepeatWinRank = 0;
    Many<Ref<LeaderPlayerDto>> topPvpMatchWin;
    int32_t myPvpMatchWinRank = 0;
    RECORD(LeaderBoardDto, GeneralResponse, "com.trelo.zizod.leaderboard.msg.LeaderBoardDto", topCapability,
           myCapabilityRank, topRivalWin, myRivalWinRank, topArenaRepeatWin, myArenaRepeatWinRank, topPvpMatchWin,
           myPvpMatchWinRank)
};

} // namespace zizod
