#pragma once

#include "practice/realm.h"

namespace zizod::practice {

/// Announces hours, days, weeks and periods to the features, and ends the states of a day or week. A date that goes
/// back announces nothing.
class Calendar {
public:
    explicit Calendar(Realm& realm) : realm_(realm) {}

    /// Announces the start, and what was missed while the gateway was off.
    void start();
    Period period() const;

private:
    void turnHour();
    void turnDay();
    void beginDay(Visit& visit, bool newWeek);
    void turnPeriod();

    Realm& realm_;
    Ms periodTurns_{};
};

} // namespace zizod::practice
