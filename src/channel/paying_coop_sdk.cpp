/*
 * Carries a purchase from the product list to an order made by the server, and brings the
 * channel's result back to the server. `pay` finds the product, lets the subclass fill the order,
 * and hands the server's answer to `startPayment`. Channels that report results to the game come
 * back later through `verifyPay` or `cancelPay`, which both wait until the application is active.
 * The sign-in and the payment can go out under different channel numbers.
 */
#include "channel/paying_coop_sdk.h"

#include "base/text.h"
#include "connector/actions/login_action.h"
#include "connector/actions/sdk_action.h"
#include "connector/ask.h"
#include "connector/connector_manager.h"
#include "platform/app.h"
#include "platform/json.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "shell/records/player_info.h"
#include "ui/loading_tip.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// A PC or an empty attribute gives the usual number. If that is 8 and a phone's configuration
// holds only loginSdkId="12", the sign-in uses 12 and payments still use 8.
int configuredId(const char* attribute, int usual) {
    const std::string text = Params::setting("coop", attribute);
    return Params::isPC() || text.empty() ? usual : toWhole(text);
}

} // namespace

int PayingCoopSdk::loginSdkId() const { return configuredId("loginSdkId", sdkId_); }

int PayingCoopSdk::paySdkId() const { return configuredId("paySdkId", sdkId_); }

void PayingCoopSdk::keepClientInfo(const Value& info) { PlayerInfo::loginVO().loginInfo = writeJson(info); }

std::string PayingCoopSdk::clientInfo() { return PlayerInfo::loginVO().loginInfo; }

void PayingCoopSdk::subscribe(const std::string& token) {
    if (!token.empty()) ConnectorManager::request(LoginAction::subscribe(token), "", {.quiet = true});
}

void PayingCoopSdk::signInAgainWhenActive() {
    App::get().whenActive(scope(), [this] { sdkLogin(); });
}

void PayingCoopSdk::pay(const std::string& productId) {
    log("pay item:" + productId);
    const auto found = std::ranges::find(products_, productId, &PayProductInfo::id);
    if (found == products_.end()) {
        TipWin::alert(gettext("找不到商品"));
        return;
    }
    // A copy, because the server answers later and `paylist` may have replaced the list by then.
    const PayProductInfo product = *found;
    Value order = Value::map({{"goodsid", product.id}});
    fillOrder(order, product);

    // A quiet request leaves the mask alone, so only a failure, after which no payment comes, takes it away.
    const bool keepsMask = masksPayment();
    // Shown before the request goes out, so that the player can't start a second purchase while
    // the order is being made.
    if (keepsMask) LoadingTip::show(0);
    const Callback<const CreateOrderIdDto&> start(scope(), [=, this](auto& made) { startPayment(product, made); });
    const auto failed = [start, keepsMask] {
        // Drops the waiting callback, so that no payment starts for an order that wasn't made.
        start.cancel();
        if (keepsMask) LoadingTip::hide();
    };
    ConnectorManager::request(SdkAction::createOrderId(paySdkId(), writeJson(order)), "创建订单",
                              {.onSuccess = [start](CreateOrderIdDto& made) { start.once(made); },
                               .quiet = keepsMask,
                               .afterFailure = failed});
}

void PayingCoopSdk::addPrice(Value& order, const PayProductInfo& product, const std::string& payChannel) {
    order.set("ordermoney", product.price);
    order.set("originalmoney", product.price);
    order.set("pay_channel", payChannel);
}

void PayingCoopSdk::verifyPay(const std::string& orderId, const std::string& payChannel, const std::string& receipt,
                              std::function<void()> verified) {
    Value proof = Value::map({{"sn", orderId}, {"pay_channel", payChannel}});
    // Only "app_store" sends the receipt along; for other pay channels the order number and the
    // channel are the whole proof.
    if (payChannel == "app_store") proof.set("receipt-data", receipt);
    // The proof and the callback are captured by value, since the application may become active
    // long after this method has returned.
    App::get().whenActive(scope(), [this, proof, verified = std::move(verified)] {
        ask(SdkAction::verifySdkPay(paySdkId(), writeJson(proof)), "校验订单").then(scope(), verified);
    });
}

void PayingCoopSdk::cancelPay(const std::string& orderId) {
    App::get().whenActive(scope(), [this, orderId] { ask(SdkAction::cancelPay(paySdkId(), orderId), "取消订单"); });
}

} // namespace zizod
