#pragma once

#include <functional>

namespace zizod {

/// Loads the player's own data after a login: backpack, heroes, campaign and the summary with its red dots.
struct PlayerDataReady {
    /// Shows the loading mask and calls `endFun` once each request has been answered, refused or has timed out.
    /// A load that is still waiting is abandoned: its `endFun` never runs.
    static void start(std::function<void()> endFun = {});
    /// The same without a new load, for when the link has gone.
    static void abandon();
};

} // namespace zizod
