/*
 * Connects the common sign-in and payment flow to the native kit. The constructor sets the sign-in
 * and logout handlers; `loginVerified` then stores the account that later reports read. New orders
 * and those the kit still keeps end in `paid` or `notPaid`, which have the server verify or cancel
 * them, and the kit is told to let a paid order go only after the server has accepted it. The
 * store's name in the login data selects the exceptions along the way.
 */
#include "channel/varnelo_coop_sdk.h"

#include "display/gpu/renderer.h"
#include "messages/payment.h"
#include "platform/app.h"
#include "platform/json.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/params.h"
#include "shell/records/player_info.h"
#include "shell/servers.h"
#include "ui/loading_tip.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

/// The sign-in failures after which the account can't be played any longer.
constexpr int SIGNED_OUT[] = {1, 2, 3, 4, 5, 6, 10, 12};

Value registration(const PayProductInfo& product) {
    // Only an id made of digits is turned into a number, which drops leading zeros: "0060" is
    // registered as "60", while "gold.60" stays as it is. The results 0 and INT32_MAX keep the
    // original text.
    const int number = product.id.find_first_not_of("0123456789") == std::string::npos ? toWhole(product.id) : 0;
    return Value::map({{"id", number == 0 || number == INT32_MAX ? product.id : std::to_string(number)},
                       {"desc", product.name},
                       {"price", toNumber(product.price)},
                       {"ratio", 1},
                       {"channels", product.channelKey}});
}

/// No request follows that would take the mask away. The native kit keeps the order.
void resultIsUnreadable() {
    LoadingTip::hide();
    TipWin::alert(gettext("支付结果异常，请重新登录后查看"));
}

} // namespace

VarneloCoopSdk::VarneloCoopSdk(Ref<VarneloExtension> native, const Value& loginData, std::string tokenId)
    : PhoneCoopSdk(LOGIN_SDKID, native, loginData), native_(native), tokenId_(std::move(tokenId)),
      startLoadTime_(Loop::get().date()) {
    const auto logoutFailed = [this](int code) {
        // Other codes and other stores leave the player where they are.
        if (code == 3 && isChannel("zerrin")) signInAgainWhenActive();
    };
    native_->device.shareInit(1);
    native_->setLoginCallback({scope(), [this](auto&) { signInAgainWhenActive(); }},
                              {scope(), [this](int code) { loginFailed(code); }});
    native_->setLogoutCallback({scope(), [this] { signInAgainWhenActive(); }}, {scope(), logoutFailed});
}

void VarneloCoopSdk::loginFailed(int code) {
    // Code 7, for example, isn't in the list and changes nothing; on "brenlo" no code leads to a
    // new sign-in.
    if (!isChannel("brenlo") && std::ranges::count(SIGNED_OUT, code) > 0) signInAgainWhenActive();
}

void VarneloCoopSdk::loginVerified(const VerifySdkLoginDto& verdict) {
    native_->verifyLogin(verdict.accountId, verdict.access_token);
    // Must come before `clientInfo`, which is given this data, and before `getAccountId` is first
    // needed for a report.
    loginJsonData.set("sdkUid", verdict.accountId);
    Value info = native_->device.clientInfo(loginJsonData);
    info.set("aid", verdict.aid);
    for (const char* key : {"guestUid", "authType"}) info.set(key, loginJsonData[key]);
    keepClientInfo(info);
}

void VarneloCoopSdk::loginSuccess(ZizodPlayerDto& player) {
    PhoneCoopSdk::loginSuccess(player);
    // The loading time runs from the construction of this object to the player's login, so it
    // includes the time spent on choosing a server or creating a role.
    const int64_t now = Loop::get().date();
    native_->usageLog("Load", {{"reach_game_time", now},
                               {"account_id", getAccountId()},
                               {"old_accountid", getAccountId()},
                               {"load_time_long", now - startLoadTime_}});
}

// On iOS the token was handed to the constructor; elsewhere the kit is asked for its push id at
// this moment.
void VarneloCoopSdk::notifySubscribe() { subscribe(Params::isIOS() ? tokenId_ : native_->getPushDevId()); }

void VarneloCoopSdk::uploadUserInfo(int code) {
    Value info = Value::map();
    // Code 0 sends the data without a "type".
    if (code != 0) info.set("type", code);
    info.set("uid", PlayerInfo::loginVO().id);
    // Before the role has been loaded there is no player, and the report holds just the account
    // and perhaps the type.
    if (const auto player = PlayerInfo::playerDto()) {
        const ServerVO server = Servers::selectedServer.value_or(ServerVO());
        info.set("name", player->nickname);
        info.set("grade", player->grade);
        info.set("balance", player->point);
        info.set("vip", player->vipDto ? player->vipDto->id : 0);
        info.set("org", player->sociatyId);
        info.set("hostid", server.id);
        info.set("serverid", isChannel("ez_platform") ? "0" : server.id);
        info.set("hostname", server.name);
    }
    native_->setUserInfo(writeJson(info));
}

void VarneloCoopSdk::paylist(std::vector<PayProductInfo> products) {
    Value entries = Value::list();
    // The entries are built first, because the next statement moves the list away.
    for (const PayProductInfo& product : products) entries.push(registration(product));
    PhoneCoopSdk::paylist(std::move(products));
    native_->regProduct(writeJson(entries));
    // Comes after the list is stored and registered. Orders left from an earlier run return
    // through the same handlers as new ones.
    native_->checkUnpay(paid_, notPaid_);
}

void VarneloCoopSdk::fillOrder(Value& order, const PayProductInfo& product) {
    addPrice(order, product, native_->getPayChannel(product.id));
    uploadUserInfo(UserInfoReport::ORDERING);
}

// While this is true, each end of a payment has to reach `verifyPay`, `cancelPay` or
// `resultIsUnreadable`, or the mask stays on the screen.
bool VarneloCoopSdk::masksPayment() const { return Params::isIOS(); }

void VarneloCoopSdk::startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) {
    // Stays empty except for two stores. For "soltry_krel" an order number "A1" and an access key
    // "k9" become "A1|k9".
    Value extra;
    if (isChannel("valdor")) extra = order.submit_time;
    if (isChannel("soltry_krel")) extra = order.orderNumber + "|" + order.accessKey;
    native_->pay(product.id, product.name, order.sn, extra, paid_, notPaid_);
}

void VarneloCoopSdk::paid(const std::string& json) {
    const Value result = nativeObject(json);
    const std::string orderId = result["orderId"].toText();
    if (orderId.empty()) return resultIsUnreadable();
    verifyPay(orderId, result["paychannel"].text(), result["receipt"].text(), [this, orderId] {
        // Runs only after the server's consent. If the check fails, the kit still has the order
        // and its receipt, and the next `checkUnpay` brings them back.
        native_->payConfirm(orderId);
        TipWin::alert(gettext("订单处理成功"));
        uploadUserInfo(UserInfoReport::PAID);
    });
}

void VarneloCoopSdk::notPaid(const std::string& json) {
    const std::string orderId = nativeObject(json)["orderId"].toText();
    // Without an order id there is nothing to cancel on the server, so the player gets the message
    // instead.
    orderId.empty() ? resultIsUnreadable() : cancelPay(orderId);
}

void VarneloCoopSdk::exit() {
    const Callback<> leave(scope(), [this] {
        // The report has to go out before the kit is told to exit.
        uploadUserInfo(UserInfoReport::LEAVING);
        quit();
        native_->exit();
    });
    const auto toggleQuestion = [this, leave] {
        // A second request to exit while the question is open closes it, and asks nothing new.
        if (const auto open = currentExitWin_.lock()) return open->dispose();
        currentExitWin_ = askToQuit(leave);
    };
    native_->showExitView(leave, {scope(), toggleQuestion});
}

void VarneloCoopSdk::softKeyBoard(bool shown) {
    // The button makes room for the keyboard and returns when that closes.
    if (isChannel("zerrin")) native_->showFloatBtn(!shown);
}

std::string VarneloCoopSdk::deviceInfo() {
    // Four parts in a fixed order, with the graphics driver last, as in
    // "model|system|version|driver".
    const Value device = native_->device.deviceInfo();
    return join({device["device_model"].toText(), device["os_name"].toText(), device["os_ver"].toText(),
                 Renderer::get().driver()},
                "|");
}

void VarneloCoopSdk::vote() { App::get().openUrl(Params::setting("coop", "storePage")); }

} // namespace zizod
