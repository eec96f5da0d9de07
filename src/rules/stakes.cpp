/*
 * Reads the bet stakes and contest tickets from config texts whose entries are joined by ";", and
 * computes the winner's payout.
 */
#include "rules/stakes.h"

#include "base/text.h"
#include "messages/item.h"

namespace zizod {

std::vector<Stake> betStakes(const ZizodConfigDto& config) {
    std::vector<Stake> stakes;
    for (const auto& entry : split(config.BATTLE_BET_VALUES, ';'))
        if (const auto fields = split(entry, ':'); fields.size() >= 2)
            stakes.push_back({fields[0], toWhole(fields[1]), ZizodItemDto::VirtualItem_Point});
    return stakes;
}

std::vector<Stake> contestTickets(const ZizodConfigDto& config) {
    std::vector<Stake> tickets;
    // The fields are name, ticket type, icon, amount, currency, which isn't the order of Stake.
    for (const auto& entry : split(config.CONTEST_ENTRY_TICKET_INFO, ';'))
        if (const auto fields = split(entry, ':'); fields.size() >= 5)
            tickets.push_back({.name = fields[0],
                               .amount = toWhole(fields[3]),
                               .currency = toWhole(fields[4]),
                               .ticketType = toWhole(fields[1]),
                               .icon = toWhole(fields[2])});
    return tickets;
}

int winnings(int stake, int players) {
    constexpr int PERCENT_PAID_OUT = 95;
    // Multiplied in 64 bits before dividing, then rounded down: three stakes of 5 pay 14.
    return int64_t(stake) * players * PERCENT_PAID_OUT / 100;
}

} // namespace zizod
