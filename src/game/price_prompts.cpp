#include "game/feature_hooks.h"
#include "game/money_uitls.h"
#include "game/price.h"
#include "game/validate_util.h"
#include "messages/backpack.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {

namespace {

void askStandardQuestion(Price price) {
    switch (price.currency) {
    case ZizodItemDto::VirtualItem_Money: MoneyUitls::moneyEnough(price.amount); break;
    case ZizodItemDto::VirtualItem_Point: MoneyUitls::pointEnough(price.amount); break;
    case ZizodItemDto::VirtualItem_Strength: ValidateUtil::validateStrength(price.amount); break;
    default: red("物品不足");
    }
}

void openWayToMore(int currency) {
    switch (currency) {
    case ZizodItemDto::VirtualItem_Money: return MoneyUitls::gotoAlchemy();
    case ZizodItemDto::VirtualItem_Point: return MoneyUitls::gotoCharge();
    case ZizodItemDto::VirtualItem_Strength: return FeatureHooks::get().openStrengthWindow();
    }
}

} // namespace

bool canPay(Price price, Short how) {
    if (affordable(price)) return true;
    if (how.text.empty() && !how.open) askStandardQuestion(price);
    if (!how.text.empty()) red(how.text);
    if (how.open) openWayToMore(price.currency);
    return false;
}

void confirmPrice(std::string question, Price price, std::function<void()> yes, Short how) {
    const auto buy = [=] {
        if (canPay(price, how)) yes();
    };
    switch (price.currency) {
    case ZizodItemDto::VirtualItem_Money: TipWin::confirmWithMoney(question, price.amount, buy); break;
    case ZizodItemDto::VirtualItem_Point: TipWin::confirmWithPoint(question, price.amount, buy); break;
    default: TipWin::confirm(question, buy);
    }
}

} // namespace zizod
