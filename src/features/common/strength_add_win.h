#pragma once

#include "ui/window.h"
#include "views/ui114.h"

namespace zizod {

/// Restores stamina: two potions from the backpack, and a purchase whose price rises.
class StrengthAddWin : public Window<UI114> {
public:
    /// Posted after each potion and purchase, but not after the time-out, for screens that wait for stamina.
    static constexpr auto EVENT_SUCCEED = "event_succeed";

    static void open() { openWindow<StrengthAddWin>(); }
    StrengthAddWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void fill();
    void drink(int item);
    void buy();
};

} // namespace zizod
