/*
 * Makes the launcher's channel kit from the configured name, keeps it, and lets its operations be
 * called by name. It also holds what the kits share: they report a sign-in or sign-out through
 * events, and after a failure they either try again after a pause or offer it in an alert.
 */
#include "launcher/kits/mini_coop_sdk.h"

#include "launcher/kits/mini_corvane_coop_sdk.h"
#include "launcher/kits/mini_dovrel_coop_sdk.h"
#include "launcher/kits/mini_varnelo_coop_sdk.h"
#include "launcher/kits/mini_yv_coop_sdk.h"
#include "launcher/kits/mini_zarn_coop_sdk.h"
#include "launcher/windows/dialogs.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

constexpr auto HOUSE_KIT = "aupdate.MiniCorvaneCoopSdk";
constexpr Ms PAUSE_BEFORE_RETRY{500};

// Gives the factories of all kits one common function type, which the map needs.
template<class Kit> Ref<MiniCoopSdk> made() { return make<Kit>(); }

Ref<MiniCoopSdk> makeKit(const std::string& name) {
    static const std::map<std::string, Ref<MiniCoopSdk> (*)()> allSdk = {
        {HOUSE_KIT, made<MiniCorvaneCoopSdk>},
        {"aupdate.MiniDovrelCoopSdk", made<MiniDovrelCoopSdk>},
        {"aupdate.MiniVarneloCoopSdk", made<MiniVarneloCoopSdk>},
        {"aupdate.MiniYvCoopSdk", made<MiniYvCoopSdk>},
        {"aupdate.MiniZarnCoopSdk", made<MiniZarnCoopSdk>},
    };
    const auto found = allSdk.find(name.empty() ? HOUSE_KIT : name);
    // Thrown before `current` is set, so a wrong name leaves no half-made kit behind.
    if (found == allSdk.end()) throw std::runtime_error("The configuration names an unknown channel kit: " + name);
    return found->second();
}

Ref<MiniCoopSdk> current;

// An operation can be called by name only if it is listed here; a new one must be added by hand.
const Operations<MiniCoopSdk>& operations() {
    static const auto all = Operations<MiniCoopSdk>()
                                .add("init", &MiniCoopSdk::init)
                                .add("exit", &MiniCoopSdk::exit)
                                .add("gameLogin", &MiniCoopSdk::gameLogin)
                                .add("logout", &MiniCoopSdk::logout)
                                .add("sdkLogin", &MiniCoopSdk::sdkLogin)
                                .add("userCenter", &MiniCoopSdk::userCenter)
                                .add("updateLog", &MiniCoopSdk::updateLog)
                                .add("hasNewMsg", &MiniCoopSdk::hasNewMsg)
                                .add("resetNewMsg", &MiniCoopSdk::resetNewMsg)
                                .add("log", &MiniCoopSdk::log)
                                .add("baseInfo", &MiniCoopSdk::baseInfo)
                                .add("showAdView", &MiniCoopSdk::showAdView)
                                .add("installApk", &MiniCoopSdk::installApk)
                                .add("networkType", &MiniCoopSdk::networkType);
    return all;
}

} // namespace

void MiniCoopSdk::exit() {
    // The weak reference keeps a second request from stacking another question on an open one.
    // Once the question is gone, the next request asks again.
    if (!exitQuestion_.lock()) exitQuestion_ = askToQuit();
}

Ref<Disposable> MiniCoopSdk::askToQuit() { return confirm(gettext("是否确定退出游戏？"), exitApp); }

void MiniCoopSdk::signedIn(SignInData who) {
    // Cancelled before the event, so that no waiting retry can open the login again after the
    // player is in.
    retry_.cancel();
    dispatchEventWith(SDK_LOGIN_SUCCESS_EVENT, false, std::move(who));
}

void MiniCoopSdk::signedOut() {
    // Cleared before the event, so that its listeners no longer find the former player's data.
    loginJsonData = {};
    dispatchEventWith(SDK_LOGOUT_SUCCESS_EVENT);
}

void MiniCoopSdk::signInAgainSoon() {
    // Two failures leave one retry: after one at 0 ms and another at 300 ms, `sdkLogin` runs once,
    // at about 800 ms.
    retry_.cancel();
    retry_ = Loop::get().after(scope(), PAUSE_BEFORE_RETRY, [this] { sdkLogin(); });
}

void MiniCoopSdk::offerNewSignIn(const char* why) {
    alert(scope(), gettext(why), [this] { sdkLogin(); });
}

MiniCoopSdk& MiniCoopSdkProxy::instance() {
    if (!current) current = makeKit(Params::setting("coop", "implClass"));
    return *current;
}

// A kit set before the first use keeps the configured one from being made at all.
void MiniCoopSdkProxy::instance(Ref<MiniCoopSdk> kit) { current = std::move(kit); }

std::any MiniCoopSdkProxy::callFunc(const std::string& functionName, const Operations<MiniCoopSdk>::Arguments& params) {
    // Holds the kit for the length of the call, even if the operation puts another in its place.
    const Ref<MiniCoopSdk> kit = &instance();
    return operations().call(*kit, functionName, params);
}

} // namespace zizod::launcher
