/*
 * Turns the store kit's events into steps of the sign-in and payment flow. The constructor sends
 * sign-in and sign-off to one handler and payment results to paymentEnded. A verified login stores
 * the account id, reports back to the kit and keeps the client info; startPayment hands a created
 * order to the kit.
 */
#include "channel/yv_coop_sdk.h"

#include "messages/payment.h"
#include "shell/gettext.h"
#include "shell/records/player_info.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

void paymentEnded(const std::string& result) {
    // Only the success code brings up a tip; other results pass without one.
    if (toWhole(result, -1) == YvAne::YvPayResultCodeSucceed) TipWin::alert(gettext("购买成功"));
}

} // namespace

YvCoopSdk::YvCoopSdk(Ref<YvAne> store, Ref<YvExtension> helper, const Value& loginData, std::string tokenId)
    : PayingCoopSdk(LOGIN_SDKID, loginData), store_(std::move(store)), helper_(std::move(helper)),
      tokenId_(std::move(tokenId)) {
    const YvAne::Done accountChanged(scope(), [this] { signInAgainWhenActive(); });
    store_->on(YvAne::YV_LOGIN_CALLBACK, accountChanged);
    store_->on(YvAne::YV_LOGOFF_CALLBACK, accountChanged);
    store_->on(YvAne::YV_PAYRESULT_CALLBACK, YvAne::Told(scope(), paymentEnded));
}

void YvCoopSdk::loginVerified(const VerifySdkLoginDto& verdict) {
    // Must come before clientInfo, which is given this data, and getAccountId reads it afterwards.
    loginJsonData.set("sdkUid", verdict.accountId);
    Value info = helper_->device.clientInfo(loginJsonData);
    info.set("app_channel", loginJsonData["appChannel"]);
    info.set("udid", "");
    info.set("aid", "");
    store_->tokenVerifyCallBack(true);
    keepClientInfo(info);
}

void YvCoopSdk::startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) {
    // The kit needs the player's id and server, so nothing is sent to it while there is no player.
    if (const auto player = PlayerInfo::playerDto())
        store_->exchangeGoods(toWhole(product.price), order.sn, product.name, player->id, toWhole(player->serverId));
}

} // namespace zizod
