#pragma once

#include "base/scope.h"
#include "messages/activity.h"

/// What an activity instance sells: more attempts, and one buff for the rest of the day.
namespace zizod {

struct SpecialBuff {
    bool inspires; ///< Else it is the iron wall.
    int price;     ///< In diamonds.
    bool bought;

    /// None for an entry that sells no buff, or whose price can't be read.
    static std::optional<SpecialBuff> of(const PartyInstanceDto& entry);
};

/// Asks, and buys. The activity list tells of it.
void offerBuff(const PartyInstanceDto& entry);
/// The same for one more attempt.
void offerAttempt(const PartyInstanceDto& entry, Callback<> bought = {});

} // namespace zizod
