#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/battle_room.h"
#include "messages/envelope.h"

namespace zizod {

/// A reward tier of the tournament.
struct PvpMatchPresentDto : Record {
    static constexpr int32_t MatchRewardLimitType_WinCount = 0, MatchRewardLimitType_JoinCount = 1;

    std::string name;
    Many<Ref<PackUnitDto>> presents;
    int32_t limitType = 0;
    int32_t limitCount = 0;
    RECORD(PvpMatchPresentDto, Record, "com.trelo.zizod.battle.match.PvpMatchPresentDto", name, presents, limitType,
           limitCount)
};

/// When the tournament runs and what it gives.
struct MatchDto : GeneralResponse {
    int32_t startRemainSeconds = 0;
    int32_t endRemainSeconds = 0;
    Many<Ref<PvpMatchPresentDto>> allPresents;
    RECORD(MatchDto, GeneralResponse, "com.trelo.zizod.battle.match.MatchDto", startRemainSeconds, endRemainSeconds,
           allPresents)
};

/// The player's lives and wins in the tournament.
struct MyMatchDto : GeneralResponse {
    int32_t currentLife = 0;
    int32_t buyLifeCount = 0;
    int32_t maxBuyLifeCount = 0;
    int32_t winCount = 0;
    int32_t matchPlayerSize = 0;
    int32_t joinCount = 0;
    RECORD(MyMatchDto, GeneralResponse, "com.trelo.zizod.battle.match.MyMatchDto", currentLife, buyLifeCount,
           maxBuyLifeCount, winCount, matchPlayerSize, joinCount)
};

/// The tournament has found an opponent whom the server plays.
struct MonsterMatchNotify : Record {
    Ref<BattleRoomPlayerDto> target;
    Ref<PvpBattleDto> battle;
    RECORD(MonsterMatchNotify, Record, "com.trelo.zizod.battle.match.MonsterMatchNotify", target, battle)
};

/// The end of a tournament battle.
struct PvpMatchRewardResult : RewardResult {
    int32_t win_winCount = 0;
    int32_t surpass_win = 0;
    RECORD(PvpMatchRewardResult, RewardResult, "com.trelo.zizod.battle.match.PvpMatchRewardResult", win_winCount,
           surpass_win)
};

} // namespace zizod
