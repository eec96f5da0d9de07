#pragma once

#include "platform/loop.h"

#include <thread>

namespace zizod {

/// Steps the loop until something has come from outside; false when it hasn't after a real minute, which
/// the busiest machine doesn't need.
inline bool runUntil(const std::function<bool()>& reached, double secondsAFrame = 0.001) {
    const auto limit = std::chrono::steady_clock::now() + std::chrono::minutes(1);
    while (!reached()) {
        if (std::chrono::steady_clock::now() > limit) return false;
        Loop::get().step(secondsAFrame);
        std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return true;
}

} // namespace zizod
