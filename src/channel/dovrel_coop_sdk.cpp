/*
 * Signs in with the data the hosting page passed along, adds its "pfkey" to an order if there is
 * one, and hands the order's parameters to the page's purchase box.
 */
#include "channel/dovrel_coop_sdk.h"

#include "messages/payment.h"

namespace zizod {

void DovrelCoopSdk::gameLogin() {
    verifyLogin(loginSdkId(), loginJsonData, "userip");
    keepClientInfo(loginJsonData);
}

void DovrelCoopSdk::fillOrder(Value& order, const PayProductInfo&) {
    if (loginJsonData.has("pfkey")) order.set("pfkey", loginJsonData["pfkey"]);
}

void DovrelCoopSdk::startPayment(const PayProductInfo&, const CreateOrderIdDto& order) {
    page_->buyBoxShow(order.url_params);
}

} // namespace zizod
