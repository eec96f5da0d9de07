#pragma once

namespace zizod {

/// Follows the clock that the server pushes from time to time and notices when a new day has begun.
class ServerTimeManager {
public:
    /// Posted for every push, and when a phone wakes up: countdowns may be worked out again.
    static constexpr auto DATE_CHANGE_CHECK_TIME = "DATE_CHANGE_CHECK_TIME";
    /// Posted when the push falls on a later day than the one before, by the device's time zone.
    static constexpr auto DATE_CHANGE = "DATE_CHANGE";

    /// The last pushed time in seconds since 1970; 0 before the first.
    static int serverTime();
    /// Takes a pushed time and answers whether a new day has begun. Before the login it does nothing.
    static bool advanceTo(int seconds);
};

} // namespace zizod
