#pragma once

#include "features/shop/data/lottery_data_manager.h"
#include "ui/window.h"
#include "views/ui10390.h"

namespace zizod {

/// What a draw has given. The pool's figure works its spell, and then the cards spin in one by one; each hero is
/// revealed before the next card flies. After ten cards it offers ten more.
class LotteryResultWin : public Window<UI10390_L_resultPanel> {
public:
    explicit LotteryResultWin(DrawResult result);

private:
    void build() override;
    void fitOneCard();
    void conjure();
    void deal();
    void fly(size_t index);
    void land(size_t index, UI10390_L_item& card);
    void showButtons(bool on);

    DrawResult result_;
};

/// Writes the price of a draw beside the picture of its currency: the first for gold, the second for diamonds.
void showDrawPrice(Draw draw, DisplayGroup& pictures, UITextField& amount);

} // namespace zizod
