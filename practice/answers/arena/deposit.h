#pragma once

#include "practice/visit.h"

namespace zizod::practice {

/// What a player has put up. It is saved, so that he gets it back when the gateway stops before the decision.
struct Deposit : Record {
    int32_t currency = 0, amount = 0;
    RECORD(Deposit, Record, "practice.Deposit", currency, amount)

    static Deposit& forBet(Visit& player);
    static Deposit& forContest(Visit& player);

    /// Refuses unless he can pay.
    void take(Visit& player, Cost cost);
    /// Both do nothing the second time.
    void giveBack(Visit& player);
    void spend() { amount = 0; }
};

} // namespace zizod::practice
