/*
 * Declares the ranked queue and the invitations to a duel. Entering a queue or waiting room is not
 * marked repeatable, while leaving it is.
 */
#pragma once

#include "connector/request.h"
#include "messages/qualifying.h"

namespace zizod {

/// Ranked play and duels between friends.
REQUEST_FAMILY(PvpQualifyingAction, "/pvpqualifying/") {
    REPEATABLE(PvpQualifyingHelpInfoDto, helpInfo);
    REPEATABLE(PvpQualifyingDto, pvpQualifyingDto);
    REPEATABLE(PvpQualifyingLeaderBoardDto, leaderBoardDto);
    REQUEST(GeneralResponse, joinQueue);
    REPEATABLE(GeneralResponse, leaveQueue);
    // Its counterpart is outWaitingFriendRoom.
    REQUEST(GeneralResponse, inWaitingFriendRoom);
    REPEATABLE(GeneralResponse, outWaitingFriendRoom);
    REQUEST(GeneralResponse, sendInvite, (std::string, targetId));
    REPEATABLE(ListDto, sendInviteDto);
    REPEATABLE(ListDto, accpetInviteDto); // of InviteBattleNotify
    // One call serves both answers, chosen by accept; refuseAllInvite needs no sender.
    REQUEST(GeneralResponse, handleInviteBattle, (std::string, senderId), (bool, accept));
    REQUEST(GeneralResponse, refuseAllInvite);
};

} // namespace zizod
