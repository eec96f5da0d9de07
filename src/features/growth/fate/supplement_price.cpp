#include "features/growth/fate/supplement_price.h"

#include "controls/tap.h"

namespace zizod {

void SupplementPrice::build() {
    view->destinedTxt->text(option_.duPay * times_);
    view->moneyTxt->text((option_.moneyPay + option_.pointPay) * times_);
    view->moneyTxt->visible(option_.moneyPay + option_.pointPay > 0);
    view->moneyIcon->visible(option_.moneyPay > 0);
    view->pointIcon->visible(option_.pointPay > 0);
    tap(view->cancelBtn, [this] { close(); });
    tap(view->okBtn, [this] {
        if (!DestinedUtensUtil::isHaveItems(option_.id, times_)) return;
        close();
        confirmed_.once();
    });
}

} // namespace zizod
