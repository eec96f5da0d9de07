/*
 * Fills in the login data once the server has verified a sign-in, and turns prices from hundredths
 * into whole yuan both for display and for payment.
 */
#include "channel/zarn_coop_sdk.h"

#include "messages/payment.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "shell/servers.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// Whole division drops the rest: "1250" gives 12, and "99" gives 0, which startPayment refuses.
int yuan(const PayProductInfo& product) { return toWhole(product.price) / 100; }

} // namespace

std::vector<PayProductInfo> ZarnCoopSdk::paylist() {
    auto products = PhoneCoopSdk::paylist();
    // Changes the local list only. startPayment divides by itself and so needs the undivided
    // price: 600 becomes 6 here, and dividing that again would give 0.
    for (PayProductInfo& product : products) product.price = std::to_string(yuan(product));
    return products;
}

void ZarnCoopSdk::loginVerified(const VerifySdkLoginDto& verdict) {
    loginJsonData.set("aid", verdict.aid);
    for (const char* key : {"app_channel", "login_channel"}) loginJsonData.set(key, Value(loginJsonData["comeFrom"]));
    if (Params::isAndroid()) loginJsonData.set("platform", "android");
    if (Params::isIOS()) loginJsonData.set("platform", "ios");
    accountId_ = verdict.accountId;
    keepClientInfo(loginJsonData);
    // With no server chosen, the kit gets the values of a default ServerVO.
    const ServerVO server = Servers::selectedServer.value_or(ServerVO());
    native_->setServer(server.id, server.name);
}

void ZarnCoopSdk::startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) {
    if (yuan(product) > 0) return native_->pay(order.sn, yuan(product));
    TipWin::alert(gettext("商品价格有误，暂时无法购买"));
}

} // namespace zizod
