/*
 * Drives the native kit through start, sign-in, logout and exit, and reports these steps to its
 * statistics. The kit answers through callbacks, which are set in init() and fill loginJsonData. A
 * new sign-in moves the former data to loginJsonDataBak_, from where loginFailed() or gameLogin()
 * can bring it back. gameLogin() passes the native kit and the data on to the game's kit.
 */
#include "launcher/kits/mini_varnelo_coop_sdk.h"

#include "channel/varnelo_coop_sdk.h"
#include "launcher/kits/ios_notification.h"
#include "launcher/windows/dialogs.h"
#include "platform/loop.h"
#include "shell/app_utils.h"
#include "shell/gettext.h"

namespace zizod::launcher {
namespace {

// An empty value under this key means that the activation hasn't been reported on this device.
constexpr auto ACTIVATION_KEY = "activationFlag";

int64_t now() { return Loop::get().date(); }

void cantStart() { alert(gettext("初始化失败，请尝试重启游戏"), exitApp); }

} // namespace

void MiniVarneloCoopSdk::init(const std::map<std::string, std::string>&) {
    native_->setLoginCallback(loggedIn_, loginFailed_);
    native_->setLogoutCallback({scope(), [this] { loggedOut(); }}, {scope(), [this](int code) { logoutFailed(code); }});
    // A kit that is already initialised skips initialised(), so the activation check and the float
    // button aren't repeated; success is reported at once.
    if (!native_->hasInit()) return native_->init({scope(), [this] { initialised(); }}, {scope(), cantStart});
    dispatchEventWith(SDK_INIT_SUCCESS_EVENT);
}

void MiniVarneloCoopSdk::initialised() {
    if (AppUtils::readLocalData(ACTIVATION_KEY).empty()) {
        native_->usageLog("Activation", {{"active_time", now()}});
        AppUtils::writeLocalData(ACTIVATION_KEY, 1);
    }
    native_->showFloatBtn(true);
    dispatchEventWith(SDK_INIT_SUCCESS_EVENT);
}

void MiniVarneloCoopSdk::sdkLogin() {
    retry_.cancel();
    // On this channel a sign-in that the kit already holds is taken over without opening its login
    // again.
    if (native_->hasLogin() && native_->device.baseInfo()["loginChannel"].text() == "brenlo")
        return loggedIn(native_->getLoginData());
    if (!native_->hasInit()) return;
    reachLoginViewTime_ = now();
    native_->usageLog("LoginUI", {{"reach_login_time", reachLoginViewTime_}});
    // Empty data is not moved, so repeated attempts keep the backup. With account A signed in, the
    // first call sets A aside, a retry finds nothing to move, and a failure with code 1 still
    // restores A.
    if (!loginJsonData.isNone()) loginJsonDataBak_ = std::exchange(loginJsonData, {});
    native_->login(loggedIn_, loginFailed_);
}

void MiniVarneloCoopSdk::loggedIn(const std::string& json) {
    const Value data = nativeObject(json);
    const std::string account = data["sdkUid"].toText();
    if (account.empty()) return offerNewSignIn();
    loginJsonData = data;
    loginJsonData.set("comeFrom", "varnelo");
    native_->showFloatBtn(true);
    // A missing appChannel stays apart from an empty one: loginQuery() writes "null" for the first
    // and nothing for the second.
    signedIn({account, data["loginChannel"].text(),
              data.has("appChannel") ? std::optional(data["appChannel"].toText()) : std::nullopt});
    native_->usageLog("Identification", {{"reach_login_time", reachLoginViewTime_}, {"account_id", account}});
}

// Codes 1 and 10 bring the former account back if no newer data has come, 2 to 6 try again after a
// pause, and 12 tries again at once. Other codes change nothing here.
void MiniVarneloCoopSdk::loginFailed(int code) {
    if ((code == 1 || code == 10) && loginJsonData.isNone()) loginJsonData = loginJsonDataBak_;
    if (code >= 2 && code <= 6) signInAgainSoon();
    if (code == 12) sdkLogin();
}

void MiniVarneloCoopSdk::loggedOut() {
    // The channel is read first, so the decision rests on the data from before signedOut().
    const bool signsInAgain = loginJsonData["loginChannel"].text() == "marlovia";
    loginJsonDataBak_ = {};
    signedOut();
    if (signsInAgain) sdkLogin();
}

void MiniVarneloCoopSdk::logoutFailed(int code) {
    const std::string channel = loginJsonData["loginChannel"].text();
    if (code == 3 && (channel == "zerrin" || channel == "sixport")) sdkLogin();
}

void MiniVarneloCoopSdk::exit() {
    // A second request closes the question that the first one opened. The weak pointer gives null
    // once the window is gone, and then the next request asks anew.
    const auto toggleQuestion = [this] {
        if (const auto open = currentExitWin_.lock()) return open->dispose();
        currentExitWin_ = askToQuit();
    };
    native_->showExitView({scope(), exitApp}, {scope(), toggleQuestion});
}

void MiniVarneloCoopSdk::gameLogin() {
    // A second sign-in has come to nothing, and the launcher still shows the first one's account.
    if (loginJsonData.isNone()) loginJsonData = loginJsonDataBak_;
    // A sign-in that is still waiting for its pause must not start once the game has taken over.
    retry_.cancel();
    make<VarneloCoopSdk>(native_, loginJsonData, IosNotification::instance().tokenId());
    native_->fullScreen(1, loginJsonData);
}

// The time of Update::started is kept for the later reports: a start at 5000 and a report at 8000
// give a use_time of 3000. If no start was recorded, use_time is 0.
void MiniVarneloCoopSdk::updateLog(Update status) {
    if (status == Update::started) updateStartTime_ = now();
    native_->usageLog("Update", {{"reach_update_time", updateStartTime_},
                                 {"update_status", static_cast<int>(status)},
                                 {"update_time", now()},
                                 {"use_time", updateStartTime_ == 0 ? 0 : now() - updateStartTime_},
                                 {"account_id", loginJsonData["sdkUid"]}});
}

Value MiniVarneloCoopSdk::baseInfo() {
    // The device is asked once and its answer kept; an answer of none is asked for again at the
    // next call.
    if (baseInfo_.isNone()) baseInfo_ = native_->device.baseInfo();
    return baseInfo_;
}

void MiniVarneloCoopSdk::installApk(const std::string& url, const std::string& filePath,
                                    std::function<void(double)> progress, std::function<void()> fail) {
    native_->install(url, filePath, {scope(), [progress](const std::string& ratio) { progress(toNumber(ratio)); }},
                     {scope(), std::move(fail)});
}

} // namespace zizod::launcher
