#pragma once

#include "practice/gateway.h"

namespace zizod {

/// Compares with the gateway where the random player stands and what he waits for: his battle, his room, the hand game,
/// the contest, his team. What he owns is agreement.h's affair.
class Whereabouts {
public:
    Whereabouts(practice::Gateway& gateway, std::string account) : gateway_(gateway), account_(std::move(account)) {}

    /// What the gateway has him in and the city doesn't show, or the other way round, one in a line. For a player who
    /// is at home and awaits no answer.
    std::string disagreementsAtHome() const;

    /// Wants to hear of all the time that passes while he plays, and fails the test when something has gone on without
    /// him for too long.
    void pass(double seconds);

private:
    practice::Gateway& gateway_;
    const std::string account_;
    std::map<std::string, double> lasted_; ///< For how many seconds each fault has held.
};

} // namespace zizod
