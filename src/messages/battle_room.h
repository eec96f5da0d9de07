#pragma once

#include "messages/battle.h"
#include "messages/envelope.h"
#include "messages/round.h"

namespace zizod {

/// A real-time battle starts.
struct BattleStartNotify : Record {
    std::string firstPlayerId;
    Ref<Pvp2BattleDto> battleDto;
    RECORD(BattleStartNotify, Record, "com.trelo.zizod.battle.msg.BattleStartNotify", firstPlayerId, battleDto)
};

/// The outcome of rock-paper-scissors for the first move; after a draw it carries no battle.
struct MoraResultNotify : BattleStartNotify {
    static constexpr int32_t MoraValue_None = 0, MoraValue_Mora1 = 1, MoraValue_Mora2 = 2, MoraValue_Mora3 = 3;

    std::string playerId1;
    int32_t mora1 = 0;
    std::string playerId2;
    int32_t mora2 = 0;
    RECORD(MoraResultNotify, BattleStartNotify, "com.trelo.zizod.battle.msg.MoraResultNotify", playerId1, mora1,
           playerId2, mora2)
};

/// A player's turn starts.
struct CountdownNotify : Record {
    std::string actionId;
    int32_t time = 0; // milliseconds left for it
    RECORD(CountdownNotify, Record, "com.trelo.zizod.battle.msg.CountdownNotify", actionId, time)
};

/// The other player's turn.
struct PvpRoundResultNotify : Record {
    Ref<PvpRoundResult> result;
    RECORD(PvpRoundResultNotify, Record, "com.trelo.zizod.battle.msg.PvpRoundResultNotify", result)
};

/// A player has used an active skill.
struct ActiveSkillResult2Notify : Record {
    std::string actionId;
    Ref<ActiveSkillResult2> result;
    RECORD(ActiveSkillResult2Notify, Record, "com.trelo.zizod.battle.msg.ActiveSkillResult2Notify", actionId, result)
};

/// A player has turned hand cards into jokers.
struct ChangeJokerResultNotify : Record {
    std::string actionId;
    Ref<ChangeJokerResult> result;
    RECORD(ChangeJokerResultNotify, Record, "com.trelo.zizod.battle.msg.ChangeJokerResultNotify", actionId, result)
};

/// A player has turned a table card into a joker.
struct ChangeTableJokerResultNotify : Record {
    std::string actionId;
    Ref<ChangeJokerResult> result;
    RECORD(ChangeTableJokerResultNotify, Record, "com.trelo.zizod.battle.msg.ChangeTableJokerResultNotify", actionId,
           result)
};

/// A chat line in a real-time battle.
struct BattleChatNotify : GeneralResponse {
    std::string msg;
    std::string sayer;
    RECORD(BattleChatNotify, GeneralResponse, "com.trelo.zizod.battle.msg.BattleChatNotify", msg, sayer)
};

/// A player has dropped out of the battle or come back.
struct BattleMembeInOutNotify : Record {
    std::string playerId;
    bool out = false;
    int32_t countdownMs = 0;
    RECORD(BattleMembeInOutNotify, Record, "com.trelo.zizod.battle.msg.BattleMembeInOutNotify", playerId, out,
           countdownMs)
};

/// A player has left, and the battle ends with that.
struct BattleMemberExitNotify : Record {
    static constexpr int32_t ExitType_Manual = 0, ExitType_Timeout = 1, ExitType_AllOut = 2;

    std::string exitPlayerId;
    Ref<RewardResult> rewardResult;
    int32_t exitType = 0;
    RECORD(BattleMemberExitNotify, Record, "com.trelo.zizod.battle.msg.BattleMemberExitNotify", exitPlayerId,
           rewardResult, exitType)
};

/// No opponent was found in time.
struct RandomBattleTimeoutNotify : Record {
    RECORD(RandomBattleTimeoutNotify, Record, "com.trelo.zizod.battle.msg.RandomBattleTimeoutNotify")
};

/// One seat of a waiting room.
struct BattleRoomPlayerDto : Record {
    std::string playerId;
    std::string nickname;
    int32_t grade = 0;
    int32_t capability = 0;
    int32_t roleId = 0;
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(BattleRoomPlayerDto, Record, "com.trelo.zizod.battle.msg.BattleRoomPlayerDto", playerId, nickname, grade,
           capability, roleId, is_zelt_vip, is_zelt_year_vip, is_super_zelt_vip, zelt_vip_level)
};

/// The waiting room of a real-time battle.
struct BattleRoomDto : GeneralResponse {
    static constexpr int32_t StartType_Priority = 0, StartType_Mora = 1, StartType_SelectHero = 2;

    static constexpr int32_t RoomType_Nomal = 0;
    static constexpr int32_t RoomType_PvpMatch = 1;
    static constexpr int32_t RoomType_PvpQualifying = 2;
    static constexpr int32_t RoomType_InviteBattle = 3;
    static constexpr int32_t RoomType_Contest = 4;
    static constexpr int32_t RoomType_Contest1v1 = 5;

    int32_t roomId = 0;
    Ref<BattleRoomPlayerDto> roomPlayer1;
    Ref<BattleRoomPlayerDto> roomPlayer2;
    int32_t startType = 0;
    int32_t type = 0;
    RECORD(BattleRoomDto, GeneralResponse, "com.trelo.zizod.battle.msg.BattleRoomDto", roomId, roomPlayer1, roomPlayer2,
           startType, type)
};

/// A waiting room has changed.
struct BattleRoomNotify : Record {
    static constexpr int32_t NotifyType_Create = 0;
    static constexpr int32_t NotifyType_Join = 1;
    static constexpr int32_t NotifyType_Exit = 2;
    static constexpr int32_t NotifyType_Destroy = 3;
    static constexpr int32_t NotifyType_OVER = 4;

    Ref<BattleRoomDto> room;
    int32_t type = 0;
    RECORD(BattleRoomNotify, Record, "com.trelo.zizod.battle.msg.BattleRoomNotify", room, type)
};

} // namespace zizod
