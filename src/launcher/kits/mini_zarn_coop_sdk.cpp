/*
 * Opens the native login, turns its answer into loginJsonData and passes both the kit and the data
 * to the game. An answer without a user id offers a new sign-in instead.
 */
#include "launcher/kits/mini_zarn_coop_sdk.h"

#include "channel/zarn_coop_sdk.h"
#include "launcher/windows/dialogs.h"

namespace zizod::launcher {
namespace {

const std::map<int, const char*> FAILURES = {
    {2, "密码错误"}, {3, "网络不可用"}, {4, "服务器繁忙"}, {5, "网络超时"}, {6, "初始化失败"}};

} // namespace

void MiniZarnCoopSdk::sdkLogin() {
    retry_.cancel();
    native_->login(loggedIn_, loginFailed_);
}

void MiniZarnCoopSdk::loggedIn(const std::string& json) {
    const Value data = nativeObject(json);
    if (data["userid"].toText().empty()) return offerNewSignIn();
    loginJsonData = data;
    loginJsonData.set("comeFrom", "zarn");
    signedIn({data["userid"].toText(), "zarn", "zarn"});
}

// Codes 1 and 12 lead to another attempt without a message, and 2 to 6 offer one with the text
// from FAILURES. Other codes do nothing.
void MiniZarnCoopSdk::loginFailed(int code) {
    if (code == 1 || code == 12) signInAgainSoon();
    if (FAILURES.contains(code)) offerNewSignIn(FAILURES.at(code));
}

void MiniZarnCoopSdk::gameLogin() {
    make<ZarnCoopSdk>(native_, loginJsonData);
    native_->fullScreen(1, loginJsonData);
}

void MiniZarnCoopSdk::exit() { native_->exit({scope(), exitApp}); }

} // namespace zizod::launcher
