/*
 * Declares the tournament's queries, its queue and the purchase of a life.
 */
#pragma once

#include "connector/request.h"
#include "messages/tournament.h"

namespace zizod {

/// The tournament.
REQUEST_FAMILY(PvpMatchAction, "/pvpmatch/") {
    REPEATABLE(MatchDto, matchInfo);
    REPEATABLE(MyMatchDto, myMatchInfo);
    REQUEST(GeneralResponse, joinQueue);
    // Repeatable, whereas joining the queue is not.
    REPEATABLE(GeneralResponse, leaveQueue);
    REQUEST(GeneralResponse, buyLife);
};

} // namespace zizod
