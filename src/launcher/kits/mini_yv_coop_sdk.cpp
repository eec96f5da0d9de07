/*
 * Signs the player in through a native store whose library loads in its own time. Success is
 * reported once both the library is loaded and init() has run, in whichever order they come.
 * sdkLogin() then opens the store's login, and loggedIn() turns the returned id into
 * loginJsonData. gameLogin() ends turn_ and passes the store to the game's kit.
 */
#include "launcher/kits/mini_yv_coop_sdk.h"

#include "channel/yv_coop_sdk.h"
#include "launcher/kits/ios_notification.h"
#include "platform/loop.h"
#include "shell/params.h"

namespace zizod::launcher {
namespace {

constexpr Ms PAUSE_BEFORE_NEW_SIGN_IN{1000};

} // namespace

MiniYvCoopSdk::MiniYvCoopSdk() {
    // The library may be ready before the launcher is.
    store_->on(YvAne::YV_DYLIB_LOAD_SUCCEED_CALLBACK, YvAne::Done(scope(), [this] {
                   libraryLoaded_ = true;
                   // Before init() the flag alone is set, and init() reports the success itself.
                   if (started_) dispatchEventWith(SDK_INIT_SUCCESS_EVENT);
               }));
    store_->initSDKPlatform(toWhole(Params::setting("coop", "appId")), Params::setting("coop", "appKey"));
    store_->startYvSDK();
}

void MiniYvCoopSdk::init(const std::map<std::string, std::string>&) {
    turn_.renew();
    store_->on(YvAne::YV_LOGIN_CALLBACK, YvAne::Told(turn_, [this](const std::string& id) { loggedIn(id); }));
    store_->on(YvAne::YV_LOGOFF_CALLBACK, YvAne::Done(turn_, [this] { signedOut(); }));
    // The exchange gives the former started_. The first init() therefore sets no delay, while a
    // later one with the library loaded does. It is set before the event, whose listeners may sign
    // in at once.
    firstLoginDelay_ = std::exchange(started_, true) && libraryLoaded_;
    if (libraryLoaded_) dispatchEventWith(SDK_INIT_SUCCESS_EVENT);
}

void MiniYvCoopSdk::sdkLogin() {
    retry_.cancel();
    // The flag is cleared as it is read, so the call that the timer makes goes straight on to the
    // login.
    if (std::exchange(firstLoginDelay_, false)) {
        retry_ = Loop::get().after(turn_, PAUSE_BEFORE_NEW_SIGN_IN, [this] { sdkLogin(); });
        return;
    }
    loginJsonData = {};
    store_->login();
}

void MiniYvCoopSdk::loggedIn(const std::string& userId) {
    if (userId.empty()) return offerNewSignIn();
    loginJsonData = Value::map({{"comeFrom", "myyv"},
                                {"loginChannel", "myyv"},
                                {"appChannel", "myyv"},
                                {"sdkUid", userId},
                                {"platform", "ios"}});
    signedIn({userId, "TEST", ""});
}

void MiniYvCoopSdk::gameLogin() {
    // This ends the launcher's callbacks from the store and a delayed sign-in, which are both tied
    // to turn_.
    turn_.renew();
    make<YvCoopSdk>(store_, helper_, loginJsonData, IosNotification::instance().tokenId());
}

Value MiniYvCoopSdk::baseInfo() {
    if (baseInfo_.isNone()) baseInfo_ = helper_->device.baseInfo();
    return baseInfo_;
}

} // namespace zizod::launcher
