#pragma once

namespace zizod {

/// What the city needs to know about the hero draws.
struct LotteryDataManager {
    /// The backpack holds a ticket for a draw.
    static bool showTip();
};

} // namespace zizod
