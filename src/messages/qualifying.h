#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/envelope.h"
#include "messages/fashion.h"
#include "messages/player.h"

namespace zizod {

/// The player's standing in ranked play.
struct PvpQualifyingDto : GeneralResponse {
    int32_t score = 0;
    std::string name;
    int32_t nextLevelScore = 0;
    int32_t id = 0;
    Ref<PackRoleDto> roleDto;
    RECORD(PvpQualifyingDto, GeneralResponse, "com.trelo.zizod.qualifying.msg.PvpQualifyingDto", score, name,
           nextLevelScore, id, roleDto)
};

/// The reward of one division.
struct PvpQualifyingRewardDto : Record {
    std::string name;
    int32_t limitMixScore = 0;
    int32_t limitMaxScore = 0;
    Many<Ref<PackUnitDto>> reward;
    int32_t id = 0;
    RECORD(PvpQualifyingRewardDto, Record, "com.trelo.zizod.qualifying.msg.PvpQualifyingRewardDto", name, limitMixScore,
           limitMaxScore, reward, id)
};

/// The reward of a range of places in ranked play.
struct PvpQualifyingRankRewardDto : Record {
    std::string name;
    int32_t mixRank = 0;
    int32_t maxRank = 0;
    Many<Ref<PackUnitDto>> reward;
    int32_t id = 0;
    RECORD(PvpQualifyingRankRewardDto, Record, "com.trelo.zizod.qualifying.msg.PvpQualifyingRankRewardDto", name,
           mixRank, maxRank, reward, id)
};

/// The reward tables of ranked play.
struct PvpQualifyingHelpInfoDto : GeneralResponse {
    Many<Ref<PvpQualifyingRewardDto>> levelRewards;
    Ref<PackRoleDto> fashion;
    Many<Ref<PvpQualifyingRankRewardDto>> rankRewards;
    RECORD(PvpQualifyingHelpInfoDto, GeneralResponse, "com.trelo.zizod.qualifying.msg.PvpQualifyingHelpInfoDto",
           levelRewards, fashion, rankRewards)
};

/// A row of the ranked leader board.
struct PvpQualifyingLeaderPlayerDto : Record {
    Ref<ZizodPlayerDto> playerDto;
    int32_t rank = 0;
    std::string levelName;
    int32_t score = 0;
    int32_t id = 0;
    RECORD(PvpQualifyingLeaderPlayerDto, Record, "com.trelo.zizod.qualifying.msg.PvpQualifyingLeaderPlayerDto",
           playerDto, rank, levelName, score, id)
};

/// The ranked leader board.
struct PvpQualifyingLeaderBoardDto : GeneralResponse {
    Many<Ref<PvpQualifyingLeaderPlayerDto>> players;
    int32_t myRank = 0; // 0: not listed
    RECORD(PvpQualifyingLeaderBoardDto, GeneralResponse, "com.trelo.zizod.qualifying.msg.PvpQualifyingLeaderBoardDto",
           players, myRank)
};

/// The end of a ranked battle.
struct PvpQualifyingRewardResult : RewardResult {
    int32_t win_score = 0;
    int32_t lost_score = 0;
    int32_t surpass_dan = 0;
    RECORD(PvpQualifyingRewardResult, RewardResult, "com.trelo.zizod.qualifying.msg.PvpQualifyingRewardResult",
           win_score, lost_score, surpass_dan)
};

/// A friend invites the player to a duel.
struct InviteBattleNotify : Record {
    static constexpr int32_t InviteType_General = 0, InviteType_Bet = 1;

    int32_t lastTime = 0; // seconds for which it stays valid
    Ref<BattleMemberDto> sender;
    int32_t roomId = 0;
    int32_t type = 0;
    int32_t bet = 0;
    RECORD(InviteBattleNotify, Record, "com.trelo.zizod.qualifying.msg.InviteBattleNotify", lastTime, sender, roomId,
           type, bet)
};

/// An invitation to a duel was withdrawn.
struct DeleteInviteBattleNotify : Record {
    std::string inviterId;
    RECORD(DeleteInviteBattleNotify, Record, "com.trelo.zizod.qualifying.msg.DeleteInviteBattleNotify", inviterId)
};

/// The invited friend has refused the duel.
struct RefuseInviteBattleNotify : Record {
    std::string refuser;
    RECORD(RefuseInviteBattleNotify, Record, "com.trelo.zizod.qualifying.msg.RefuseInviteBattleNotify", refuser)
};

} // namespace zizod
