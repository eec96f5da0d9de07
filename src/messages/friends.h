#pragma once

#include "messages/battle.h"
#include "messages/envelope.h"

namespace zizod {

/// A friend.
struct FriendPlayerDto : GeneralResponse {
    std::string id;
    std::string nickname;
    int32_t grade = 0;
    std::string lastLoginTime; // "0" while online, else milliseconds since the last login
    int32_t roleId = 0;
    Ref<ListDto> experienceDto; // of ExperienceDto
    Ref<BattleMemberDto> battleMemberDto;
    int32_t capability = 0;
    RECORD(FriendPlayerDto, GeneralResponse, "com.trelo.zizod.msg.FriendPlayerDto", id, nickname, grade, lastLoginTime,
           roleId, experienceDto, battleMemberDto, capability)
};

/// The player's friends and today's gifts of stamina.
struct SnsDto : GeneralResponse {
    Many<Ref<FriendPlayerDto>> friends;
    Many<std::string> acceptFriends;  // friends whose gift waits
    int32_t lavePresent = 0;          // gifts the player may still give
    Many<std::string> presentFriends; // friends who have had theirs
    int32_t laveAccept = 0;           // gifts the player may still take
    RECORD(SnsDto, GeneralResponse, "com.trelo.zizod.sns.msg.SnsDto", friends, acceptFriends, lavePresent,
           presentFriends, laveAccept)
};

/// Answer to taking a friend's gift.
struct AcceptStrengthDto : GeneralResponse {
    Ref<FriendPlayerDto> friendPlayerDto;
    RECORD(AcceptStrengthDto, GeneralResponse, "com.trelo.zizod.sns.msg.AcceptStrengthDto", friendPlayerDto)
};

/// A friend request to the player.
struct InviteDto : GeneralResponse {
    std::string inviterId;
    std::string inviterName;
    int32_t inviterIcon = 0;
    int32_t inviterGrade = 0;
    bool is_zelt_vip = false;
    bool is_zelt_year_vip = false;
    bool is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    RECORD(InviteDto, GeneralResponse, "com.trelo.zizod.sns.msg.InviteDto", inviterId, inviterName, inviterIcon,
           inviterGrade, is_zelt_vip, is_zelt_year_vip, is_super_zelt_vip, zelt_vip_level)
};

/// The player has a new friend.
struct NewFriendNotify : Record {
    Ref<FriendPlayerDto> friendPlayerDto;
    RECORD(NewFriendNotify, Record, "com.trelo.zizod.msg.NewFriendNotify", friendPlayerDto)
};

/// A friendship has ended.
struct RemoveFriendNotify : Record {
    std::string friendId;
    RECORD(RemoveFriendNotify, Record, "com.trelo.zizod.sns.msg.RemoveFriendNotify", friendId)
};

/// A friend has come online or gone.
struct FriendStatusNotify : Record {
    static constexpr int32_t FriendStatus_Logon = 0, FriendStatus_Logout = 1;

    std::string friendId;
    int32_t friendStatus = 0;
    RECORD(FriendStatusNotify, Record, "com.trelo.zizod.sns.msg.FriendStatusNotify", friendId, friendStatus)
};

/// A friend has reached a new level.
struct FriendUpgradeNotify : Record {
    std::string id;
    int32_t grade = 0;
    RECORD(FriendUpgradeNotify, Record, "com.trelo.zizod.msg.FriendUpgradeNotify", id, grade)
};

/// A friend has given the player stamina.
struct PresentStrengthNotify : Record {
    Ref<FriendPlayerDto> friendPlayerDto;
    RECORD(PresentStrengthNotify, Record, "com.trelo.zizod.sns.msg.PresentStrengthNotify", friendPlayerDto)
};

} // namespace zizod
