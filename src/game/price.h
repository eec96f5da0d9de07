#pragma once

#include <functional>
#include <string>

namespace zizod {

/// What something costs. Paying takes nothing off here: the server's push does.
struct Price {
    int currency = 0; ///< A `VirtualItem` id, or the id of an item of the backpack.
    int amount = 0;
};

Price gold(int amount);
Price diamonds(int amount);

/// How much of a currency the player has.
int held(int currency);
/// Whether the player has as much as the price. Nothing is shown.
bool affordable(Price price);

/// What the player sees when short: a red text, the way to more, or both. Neither means the standard question.
struct Short {
    std::string text = "";
    bool open = false;
};

/// Says that diamonds are missing, and opens the shop at once.
Short tooFewDiamonds();

/// Whether the player has as much as the price; tells them when not.
bool canPay(Price price, Short how = {});
/// Asks before a purchase, with a price in gold or diamonds on the OK button; `yes` runs if the player agrees and can
/// pay. The question is shown as it is given.
void confirmPrice(std::string question, Price price, std::function<void()> yes, Short how = {});

} // namespace zizod
