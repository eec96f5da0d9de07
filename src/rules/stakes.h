#pragma once

#include "messages/config.h"

#include <vector>

namespace zizod {

/// What a player puts up to take part: the stake of a bet, or a ticket of the contest.
struct Stake {
    std::string name;
    int amount = 0;
    int currency = 0;   ///< A `VirtualItem` id.
    int ticketType = 0; ///< A `ContestRoomDto::TicketType_…`.
    int icon = 0;
};

/// As the server's constants list them. Entries that lack a field are left out.
std::vector<Stake> betStakes(const ZizodConfigDto& config);
std::vector<Stake> contestTickets(const ZizodConfigDto& config);

/// What the winner gets of so many equal stakes, after the house's fee.
int winnings(int stake, int players);

} // namespace zizod
