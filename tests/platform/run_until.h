#pragma once

#include "platform/loop.h"

#include <ctime>
#include <thread>

namespace zizod {

/// Steps the loop until something has come from outside; false when it hasn't after ten seconds of processor time. The
/// wall's clock would say little on a machine that is busy with other things.
inline bool runUntil(const std::function<bool()>& reached, double secondsAFrame = 0.001) {
    const auto limit = std::clock() + 10 * CLOCKS_PER_SEC;
    while (!reached()) {
        if (std::clock() > limit) return false;
        Loop::get().step(secondsAFrame);
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return true;
}

} // namespace zizod
