#pragma once

#include "messages/backpack.h"
#include "views/ui100995.h"

namespace zizod {

/// One treasure chest. A window that shows it loads `LAYOUT_ID` too.
class ChestsWin : public UI100995 {
public:
    static constexpr int LAYOUT_ID = 100995;

    ChestsWin();

    /// Writes below the chest what opening it costs, and gives that in words; nothing for none.
    std::string showPrice(const Ref<PackUnitDto>& price);
    /// Bursts open, and takes no more touches. `end` runs when the burst is over.
    void start(std::function<void()> end);
};

} // namespace zizod
