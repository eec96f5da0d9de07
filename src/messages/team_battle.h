#pragma once

#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// The base of the two answers about the player's team room.
struct TeamBattleDto : GeneralResponse {
    RECORD(TeamBattleDto, GeneralResponse, "com.trelo.zizod.teamBattle.msg.TeamBattleDto")
};

/// One of a team room's three seats.
struct MemberUnitDto : Record {
    Ref<BattleMemberDto> member;
    bool locked = false;
    int32_t winCount = 0;
    int32_t index = 0;
    RECORD(MemberUnitDto, Record, "com.trelo.zizod.teamBattle.msg.MemberUnitDto", member, locked, winCount, index)
};

/// One of the day's team challenges.
struct MonsterUnitDto : Record {
    int32_t monsterId = 0;
    int32_t icon = 0;
    std::string name;
    int32_t limitPetId = 0;
    RECORD(MonsterUnitDto, Record, "com.trelo.zizod.teamBattle.msg.MonsterUnitDto", monsterId, icon, name, limitPetId)
};

/// The team room in which the player sits.
struct HaveTeamDto : TeamBattleDto {
    int32_t monsterId = 0;
    int32_t spine = 0;
    Many<Ref<PackUnitDto>> teamReward;
    Many<Ref<MemberUnitDto>> members;
    std::string roomId;
    std::string name;
    RECORD(HaveTeamDto, TeamBattleDto, "com.trelo.zizod.teamBattle.msg.HaveTeamDto", monsterId, spine, teamReward,
           members, roomId, name)
};

/// The challenges for a player who sits in no room.
struct NotHaveTeamDto : TeamBattleDto {
    Many<Ref<MonsterUnitDto>> monsters;
    RECORD(NotHaveTeamDto, TeamBattleDto, "com.trelo.zizod.teamBattle.msg.NotHaveTeamDto", monsters)
};

/// A player has taken a seat.
struct JoinTeamRoomNotify : Record {
    Ref<MemberUnitDto> member;
    RECORD(JoinTeamRoomNotify, Record, "com.trelo.zizod.teamBattle.msg.JoinTeamRoomNotify", member)
};

/// A player has left a seat.
struct LeaveTeamRoomNotify : Record {
    int32_t index = 0;
    RECORD(LeaveTeamRoomNotify, Record, "com.trelo.zizod.teamBattle.msg.LeaveTeamRoomNotify", index)
};

/// The members have changed seats.
struct ChangeMemberIndexNotify : Record {
    Many<Ref<MemberUnitDto>> members;
    RECORD(ChangeMemberIndexNotify, Record, "com.trelo.zizod.teamBattle.msg.ChangeMemberIndexNotify", members)
};

/// A member has fought and is bound to the room.
struct LockTeamRoomNotify : Record {
    Ref<MemberUnitDto> member;
    RECORD(LockTeamRoomNotify, Record, "com.trelo.zizod.teamBattle.msg.LockTeamRoomNotify", member)
};

/// An invitation to a team room.
struct TeamBattleInviteNotify : Record {
    std::string roomId;
    std::string inviterId;
    std::string inviterName;
    int32_t inviterIcon = 0;
    int32_t inviterGrade = 0;
    RECORD(TeamBattleInviteNotify, Record, "com.trelo.zizod.teamBattle.msg.TeamBattleInviteNotify", roomId, inviterId,
           inviterName, inviterIcon, inviterGrade)
};

/// A hero's figures in a team battle, with the seat's bonus.
struct TeamBattlePetUnit : Record {
    std::string uniqueId;
    int32_t attack = 0;
    int32_t hp = 0;
    int32_t armor = 0;
    int32_t backHp = 0;
    int32_t capability = 0;
    RECORD(TeamBattlePetUnit, Record, "com.trelo.zizod.teamBattle.msg.TeamBattlePetUnit", uniqueId, attack, hp, armor,
           backHp, capability)
};

/// The end of a team battle: a chest, and the price of a second one.
struct PveTeamBattleRewardResult : RewardResult {
    Ref<PetOrItemDto> petOrItemDto;
    Many<Ref<PackUnitDto>> battleResultTradeUse;
    RECORD(PveTeamBattleRewardResult, RewardResult, "com.trelo.zizod.teamBattle.msg.PveTeamBattleRewardResult",
           petOrItemDto, battleResultTradeUse)
};

} // namespace zizod
