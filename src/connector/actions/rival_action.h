#pragma once

#include "connector/request.h"
#include "messages/battle.h"
#include "messages/rival.h"

namespace zizod {

/// The arena's ladder.
REQUEST_FAMILY(RivalAction, "/rival/") {
    REQUEST(LastRivalQuotaDto, lastQuota);
    REQUEST(RivalDto, rival);
    REQUEST(ListDto, rankRewards);
    REQUEST(BuyRivalQuotaDto, buyQuota);
    REQUEST(PvpBattleDto, battle, (std::string, targetId));
    REQUEST(ListDto, battleLog); // of RivalLogDto
    REQUEST(GeneralResponse, readBattleLog);
    REQUEST(ListDto, topCompetitor); // of RivalPlayerDto
    REQUEST(RivalScoreDto, scoreDto);
    REQUEST(GetScoreRewardDto, getScoreReward, (int32_t, rewardId));
};

} // namespace zizod
