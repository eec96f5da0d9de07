#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// A row of the world boss's damage board.
struct WorldBossRankDto : GeneralResponse {
    std::string playerId;
    int32_t rank = 0;
    std::string name;
    int32_t damage = 0;
    int32_t lv = 0;
    int32_t roleId = 0;
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(WorldBossRankDto, GeneralResponse, "com.trelo.zizod.worldBoss.msg.WorldBossRankDto", playerId, rank, name,
           damage, lv, roleId, is_zelt_vip, is_zelt_year_vip, is_super_zelt_vip, zelt_vip_level)
};

/// The world boss's damage board.
struct WorldBossRankListDto : GeneralResponse {
    Many<Ref<WorldBossRankDto>> topRank;
    Ref<WorldBossRankDto> selfRank;
    RECORD(WorldBossRankListDto, GeneralResponse, "com.trelo.zizod.worldBoss.msg.WorldBossRankListDto", topRank,
           selfRank)
};

/// The end of a fight against the world boss.
struct WorldBossRewardResult : RewardResult {
    std::string bossName;
    int32_t damage = 0;
    int32_t money = 0;
    RECORD(WorldBossRewardResult, RewardResult, "com.trelo.zizod.worldBoss.msg.WorldBossRewardResult", bossName, damage,
           money)
};

/// The world boss has fallen.
struct WorldBossDieNotify : Record {
    bool die = false;
    RECORD(WorldBossDieNotify, Record, "com.trelo.zizod.worldBoss.msg.WorldBossDieNotify", die)
};

/// The reward of a band of places on a boss's damage board.
struct GeneralBossRankRewardDto : GeneralResponse {
    std::string rank;
    Ref<PetOrItemDto> reward;
    RECORD(GeneralBossRankRewardDto, GeneralResponse, "com.trelo.zizod.sociaty.msg.GeneralBossRankRewardDto", rank,
           reward)
};

} // namespace zizod
