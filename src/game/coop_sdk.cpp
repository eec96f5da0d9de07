/*
 * Holds the one current channel kit and lets the game call it directly or by an operation's name.
 * A new kit registers itself while it is constructed, which also points ChannelKit at it and
 * disposes the kit before it. Named calls look the name up in a fixed table and run the method on
 * the kit that is current at that moment.
 */
#include "game/coop_sdk.h"

#include "shell/params.h"

namespace zizod {
namespace {

// The kit is made before its session begins, so the session can't hold it.
Ref<CoopSdk> currentKit;

/// One name both hands the kit its products and asks for them.
std::any paylist(CoopSdk& kit, const Operations<CoopSdk>::Arguments& given) {
    // The first argument must hold exactly a vector of PayProductInfo, or any_cast throws. Having
    // stored the products, the call still returns the kit's list.
    if (!given.empty()) kit.paylist(std::any_cast<std::vector<PayProductInfo>>(given[0]));
    return kit.paylist();
}

// The table is built once, on first use, and shared by all kits; a pointer to a virtual method
// still reaches the kit's own override. The texts are what callers of callFunc pass, so renaming
// one breaks them. The name paylist has two overloads, hence the function above in place of a
// method pointer.
const Operations<CoopSdk>& operations() {
    static const auto all = Operations<CoopSdk>()
                                .add("init", &CoopSdk::init)
                                .add("openCustomerService", &CoopSdk::openCustomerService)
                                .add("exit", &CoopSdk::exit)
                                .add("gameLogin", &CoopSdk::gameLogin)
                                .add("logout", &CoopSdk::logout)
                                .add("pay", &CoopSdk::pay)
                                .add("paylist", paylist)
                                .add("sdkLogin", &CoopSdk::sdkLogin)
                                .add("stat", &CoopSdk::stat)
                                .add("hasUserCenter", &CoopSdk::hasUserCenter)
                                .add("userCenter", &CoopSdk::userCenter)
                                .add("hasNewMsg", &CoopSdk::hasNewMsg)
                                .add("resetNewMsg", &CoopSdk::resetNewMsg)
                                .add("uploadUserInfo", &CoopSdk::uploadUserInfo)
                                .add("deviceInfo", &CoopSdk::deviceInfo)
                                .add("fullScreen", &CoopSdk::fullScreen)
                                .add("softKeyBoard", &CoopSdk::softKeyBoard)
                                .add("log", &CoopSdk::log)
                                .add("loginData", &CoopSdk::loginData)
                                .add("notifySubscribe", &CoopSdk::notifySubscribe)
                                .add("showVideoView", &CoopSdk::showVideoView)
                                .add("hideVideoView", &CoopSdk::hideVideoView)
                                .add("shareHasPlatform", &CoopSdk::shareHasPlatform)
                                .add("share", &CoopSdk::share)
                                .add("vote", &CoopSdk::vote)
                                .add("openVIP", &CoopSdk::openVIP)
                                .add("setRole", &CoopSdk::setRole)
                                .add("setRank", &CoopSdk::setRank)
                                .add("floatInit", &CoopSdk::floatInit);
    return all;
}

} // namespace

// The kit becomes current here, before the constructor body of a derived kit has run.
CoopSdk::CoopSdk() { CoopSdkProxy::instance(this); }

Ref<CoopSdk> CoopSdkProxy::instance() { return currentKit; }

void CoopSdkProxy::instance(Ref<CoopSdk> kit) {
    // The new kit is in place, here and in ChannelKit, before the former is disposed, so code that
    // runs during the disposal already finds the new one. Setting the same kit again disposes
    // nothing, and null leaves no kit in use.
    const Ref<CoopSdk> former = std::exchange(currentKit, kit);
    ChannelKit::use(kit.get());
    if (former && former != kit) former->dispose();
}

Value CoopSdkProxy::loginData() { return currentKit ? currentKit->loginData() : Value::map(); }

std::any CoopSdkProxy::callFunc(const std::string& functionName, const Operations<CoopSdk>::Arguments& params) {
    const Ref<CoopSdk> kit = currentKit; // The call may take it out of use.
    // Without a kit the result is an empty std::any, which a caller must allow for before casting
    // it.
    return kit ? operations().call(*kit, functionName, params) : std::any();
}

// The login data is looked at only on a PC.
bool isDovrelWeb() { return Params::isPC() && CoopSdkProxy::loginData()["pf"].toText() == "dovrel"; }

} // namespace zizod
