#pragma once

#include "platform/files.h"

namespace zizod::practice {

/// How a gateway is started.
struct Options {
    int port = 0;        ///< 0: any free one.
    Path accounts;       ///< The folder in which they and the realm are kept; empty: in memory only.
    uint32_t seed = 1;   ///< Of all chance.
    double speed = 1;    ///< Of its clock.
    bool lively = false; ///< The world's people also act unasked.
    /// Any player may give the commands that change something for all, such as the time.
    bool openCommands = false;
};

} // namespace zizod::practice
