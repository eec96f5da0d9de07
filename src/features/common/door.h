#pragma once

#include "base/scope.h"
#include "messages/config.h"

namespace zizod {

/// The level from which a screen opens. Its door states it; whoever greys, locks or marks a way there reads it from the
/// door. Without a constant the screen is open to all.
struct Gate {
    int32_t ZizodConfigDto::*constant = nullptr;
    const char* refusal = "{0}级开启";

    int level() const;
    bool reached() const;
    /// Like `reached`, and tells a player who is too young so in red.
    bool admits() const;
};

} // namespace zizod
