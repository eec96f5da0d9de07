#pragma once

#include "display/countdown.h"
#include "ui/window.h"
#include "views/ui10102.h"

namespace zizod {

/// Counts down to the player's next match of the contest while he is elsewhere, and then takes him there.
class ContestEnterWin : public Window<UI10102> {
public:
    /// Nothing while one is open.
    static void openContestEnter(int seconds);

    explicit ContestEnterWin(int seconds) : time_{seconds} {}

private:
    void build() override;
    void enter();

    Remaining time_;
    Countdown countdown_;
};

} // namespace zizod
