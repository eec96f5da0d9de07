#pragma once

#include "display/countdown.h"
#include "views/ui101.h"

namespace zizod {

/// Tells when the next stamina point comes, when all are back, and how many purchases are left. Any touch closes it.
class StrengthTip : public UI101_L_Common_TipsPanel {
public:
    /// Opens it above everything, below what was touched. It goes with that object.
    static void show(DisplayObject& touched);

    explicit StrengthTip(DisplayObject& touched);

private:
    void count();
    void fill(int secondsToNext);

    Countdown countdown_;
};

} // namespace zizod
