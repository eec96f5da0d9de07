#pragma once

#include "base/log.h"

namespace zizod {

/// Hears what goes wrong in a clean-up. The loop sets it; without one the error is logged.
inline void (*onCleanUpError)(std::exception_ptr error) = nullptr;

/// Runs one step of ending something. What it throws is reported and goes no further: an end that stopped halfway
/// would leave timers running, or a window of one player before the next.
template<class Step> void cleanUp(const Step& step) {
    try {
        step();
    } catch (...) {
        if (onCleanUpError) return onCleanUpError(std::current_exception());
        logLine("error: " + errorText(std::current_exception()));
    }
}

} // namespace zizod
