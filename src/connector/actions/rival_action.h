/*
 * Declares the ladder's queries, the purchase of further quota, the battle and the score rewards.
 * Only buying, fighting and claiming are not marked repeatable.
 */
#pragma once

#include "connector/request.h"
#include "messages/battle.h"
#include "messages/rival.h"

namespace zizod {

/// The arena's ladder.
REQUEST_FAMILY(RivalAction, "/rival/") {
    REPEATABLE(LastRivalQuotaDto, lastQuota);
    REPEATABLE(RivalDto, rival);
    REPEATABLE(ListDto, rankRewards);
    REQUEST(BuyRivalQuotaDto, buyQuota);
    // The opponent is named by a text id, and the answer is the battle itself.
    REQUEST(PvpBattleDto, battle, (std::string, targetId));
    REPEATABLE(ListDto, battleLog); // of RivalLogDto
    REPEATABLE(GeneralResponse, readBattleLog);
    REPEATABLE(ListDto, topCompetitor); // of RivalPlayerDto
    REPEATABLE(RivalScoreDto, scoreDto);
    REQUEST(GetScoreRewardDto, getScoreReward, (int32_t, rewardId));
};

} // namespace zizod
