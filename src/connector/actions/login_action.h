/*
 * Declares the way from an account to a role in play, and the claims of the sign-in calendar. An
 * account is looked up with its server, then a role is created or entered; both of these answer
 * with a ZizodPlayerDto.
 */
#pragma once

#include "connector/request.h"
#include "messages/player.h"
#include "messages/sign_in.h"

namespace zizod {

/// Finding, creating and entering a role, and the sign-in calendar.
REQUEST_FAMILY(LoginAction, "/login/") {
    REPEATABLE(GeneralResponse, getAccount, (std::string, accountId), (std::string, serverId));
    REPEATABLE(RoleDto, getAccount2, (std::string, accountId), (std::string, serverId), (std::string, clientInfoJson));
    // Six of the seven arguments are text, so the compiler cannot catch two that are swapped.
    REQUEST(ZizodPlayerDto, createPlayer2, (std::string, accountId), (std::string, nickName), (int32_t, roleId),
            (std::string, ip), (std::string, serviceId), (std::string, comeFrom), (std::string, clientInfoJson));
    // The id comes before accountId here, whereas createPlayer2 begins with accountId.
    REPEATABLE(ZizodPlayerDto, login2, (std::string, id), (std::string, accountId), (std::string, ip),
               (std::string, clientInfoJson));
    REPEATABLE(LogonRewardDto, logonRewardDtos);
    REPEATABLE(LogonRewardStatusDto, logonRewardStatus);
    REQUEST(GetLogonRewardDto, getLogonReward);
    // Names one day; getAllMissReward takes none. Both give the same answer type.
    REQUEST(GetLogonRewardDto, getMissReward, (int32_t, day));
    REQUEST(GetLogonRewardDto, getAllMissReward);
    REQUEST(GetLogonRewardDto, getVipReward, (int32_t, day));
    REPEATABLE(GeneralResponse, subscribe, (std::string, regid));
    REPEATABLE(PlayerSummaryDto, playerSummary, (bool, login));
};

} // namespace zizod
