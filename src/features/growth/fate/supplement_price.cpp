/*
 * Shows what an option costs for a number of fosterings, and calls back only when OK passes the
 * item check; a failed check leaves the window open.
 */
#include "features/growth/fate/supplement_price.h"

#include "controls/tap.h"

namespace zizod {

void SupplementPrice::build() {
    const int64_t price = int64_t{option_.moneyPay} + option_.pointPay;
    // Widened before multiplying, so the product isn't limited to the range of int.
    view->destinedTxt->text(int64_t{option_.duPay} * times_);
    view->moneyTxt->text(price * times_);
    view->moneyTxt->visible(price > 0);
    view->moneyIcon->visible(option_.moneyPay > 0);
    view->pointIcon->visible(option_.pointPay > 0);
    tap(view->cancelBtn, [this] { close(); });
    tap(view->okBtn, [this] {
        if (!DestinedUtensilUtil::isHaveItems(option_.id, times_)) return;
        close();
        confirmed_.once();
    });
}

} // namespace zizod
