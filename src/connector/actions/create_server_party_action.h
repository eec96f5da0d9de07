/*
 * Declares two queries, for the event's status and for one group's content, and one claim.
 */
#pragma once

#include "connector/request.h"
#include "messages/opening.h"

namespace zizod {

/// The server-opening event.
REQUEST_FAMILY(CreateServerPartyAction, "/createserverparty/") {
    REPEATABLE(ListDto, createServerPartyStatus); // of CreateServerPartyStatusDto
    REPEATABLE(CreateServerPartyDto, createServerPartyDto, (int32_t, group));
    // A reward is named by its party and its index together.
    REQUEST(GetCreateServerPartyRewardDto, getReward, (int32_t, partyId), (int32_t, index));
};

} // namespace zizod
