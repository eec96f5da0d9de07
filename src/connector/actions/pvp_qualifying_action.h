#pragma once

#include "connector/request.h"
#include "messages/qualifying.h"

namespace zizod {

/// Ranked play and duels between friends.
REQUEST_FAMILY(PvpQualifyingAction, "/pvpqualifying/") {
    REQUEST(PvpQualifyingHelpInfoDto, helpInfo);
    REQUEST(PvpQualifyingDto, pvpQualifyingDto);
    REQUEST(PvpQualifyingLeaderBoardDto, leaderBoardDto);
    REQUEST(GeneralResponse, joinQueue);
    REQUEST(GeneralResponse, leaveQueue);
    REQUEST(GeneralResponse, inWaitingFriendRoom);
    REQUEST(GeneralResponse, outWaitingFriendRoom);
    REQUEST(GeneralResponse, sendInvite, (std::string, targetId));
    REQUEST(ListDto, sendInviteDto);
    REQUEST(ListDto, accpetInviteDto); // of InviteBattleNotify
    REQUEST(GeneralResponse, handleInviteBattle, (std::string, senderId), (bool, accept));
    REQUEST(GeneralResponse, refuseAllInvite);
};

} // namespace zizod
