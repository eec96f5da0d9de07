#pragma once

#include <string>

namespace zizod {

/// Asks whether gold or diamonds suffice, and offers the way to more when they don't.
struct MoneyUitls {
    static bool moneyEnough(int gold);
    static bool pointEnough(int diamonds);
    /// Opens the window of gold sources.
    static void gotoAlchemy();
    /// Opens the top-up shop.
    static void gotoCharge();
};

} // namespace zizod
