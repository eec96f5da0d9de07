#pragma once

#include "connector/request.h"
#include "messages/contest.h"

namespace zizod {

/// The eight-player contest; `heroIds` are five static ids joined by ",", empty for an empty slot.
REQUEST_FAMILY(ContestAction, "/contest/") {
    REPEATABLE(ContestDto, contestInfo);
    REQUEST(ContestRoomDto, joinContest, (int32_t, ticketType), (std::string, heroIds));
    REPEATABLE(ContestRoomDto, enterRoom);
    REQUEST(ContestDto, exitRoom);
    REQUEST(ContestRoomDto, changeHero, (std::string, heroIds));
    REQUEST(ContestDto, resign);
};

} // namespace zizod
