#pragma once

#include "connector/request.h"
#include "messages/tournament.h"

namespace zizod {

/// The tournament.
REQUEST_FAMILY(PvpMatchAction, "/pvpmatch/") {
    REQUEST(MatchDto, matchInfo);
    REQUEST(MyMatchDto, myMatchInfo);
    REQUEST(GeneralResponse, joinQueue);
    REQUEST(GeneralResponse, leaveQueue);
    REQUEST(GeneralResponse, buyLife);
};

} // namespace zizod
