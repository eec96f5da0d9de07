/*
 * Tells the player what is missing when a price can't be paid, and asks before a purchase.
 * `confirmPrice` shows the question and hands its OK button a call to `canPay`, which checks the
 * balance and picks the prompt from `Short`.
 */
#include "game/feature_hooks.h"
#include "game/price.h"
#include "game/validate_util.h"
#include "messages/backpack.h"
#include "ui/notice.h"
#include "ui/tip_win.h"

namespace zizod {

namespace {

void askStandardQuestion(Price price) {
    const FeatureHooks& features = FeatureHooks::get();
    switch (price.currency) {
    case ZizodItemDto::VirtualItem_Money:
        TipWin::confirm(gettext("金币不足，是否进行炼金？"), features.openAlchemy);
        break;
    case ZizodItemDto::VirtualItem_Point:
        TipWin::confirm(gettext("钻石不足，是否进行充值？"), features.openShop);
        break;
    // Checks the same amount once more, finds it short again and so opens the stamina window.
    case ZizodItemDto::VirtualItem_Strength: ValidateUtil::validateStrength(price.amount); break;
    default: red("物品不足");
    }
}

void openWayToMore(int currency) {
    const FeatureHooks& features = FeatureHooks::get();
    // Other currencies have no way to more: `open` then does nothing for them.
    switch (currency) {
    case ZizodItemDto::VirtualItem_Money: return features.openAlchemy();
    case ZizodItemDto::VirtualItem_Point: return features.openShop();
    case ZizodItemDto::VirtualItem_Strength: return features.openStrengthWindow();
    }
}

} // namespace

Short tooFewDiamonds() { return {.text = "钻石不足，请充值！", .open = true}; }

bool canPay(Price price, Short how) {
    if (affordable(price)) return true;
    // The standard question comes only for an empty `Short`. `tooFewDiamonds()` sets both fields,
    // so its red text appears and the shop opens without a question.
    if (how.text.empty() && !how.open) askStandardQuestion(price);
    if (!how.text.empty()) red(how.text);
    if (how.open) openWayToMore(price.currency);
    return false;
}

void confirmPrice(std::string question, Price price, std::function<void()> yes, Short how) {
    // Captures copies, since it runs after this function has returned. The balance is checked at
    // that moment, not when the question appears.
    const auto buy = [=] {
        if (canPay(price, how)) yes();
    };
    switch (price.currency) {
    case ZizodItemDto::VirtualItem_Money: TipWin::confirmWithMoney(question, price.amount, buy); break;
    case ZizodItemDto::VirtualItem_Point: TipWin::confirmWithPoint(question, price.amount, buy); break;
    // No price is shown here, so the question itself must name it.
    default: TipWin::confirm(question, buy);
    }
}

} // namespace zizod
