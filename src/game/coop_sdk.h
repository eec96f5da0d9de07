#pragma once

#include "base/disposable.h"
#include "base/operations.h"
#include "base/value.h"
#include "game/data/pay_product_info.h"
#include "shell/channel_kit.h"

#include <functional>
#include <vector>

namespace zizod {

/// The codes of `ChannelKit::uploadUserInfo`.
namespace UserInfoReport {
constexpr int ENTERED = 1, ORDERING = 2, PAID = 3, ROLE_CREATED = 4, LEVEL_UP = 5, LEAVING = 6;
}

/// A publishing channel's kit as the game sees it. The launcher makes one for each sign-in, and it is the current kit
/// from then on. Each kit overrides what its channel can do.
class CoopSdk : public Disposable, public ChannelKit {
public:
    CoopSdk();

    /// Runs once in the start-up, on phones only.
    virtual void init() {}
    /// The gateway has been joined and no player is logged in.
    virtual void gameLogin() {}
    /// Throws the player away and has the launcher sign in again.
    virtual void sdkLogin() {}
    virtual void logout() {}
    /// What the channel said at the sign-in, such as "loginChannel" and "pf".
    virtual Value loginData() { return Value::map(); }
    /// Registers the device for push notices.
    virtual void notifySubscribe() {}
    virtual void stat() {}

    /// A kit that takes payments keeps the products that it is given after the login.
    virtual void paylist(std::vector<PayProductInfo> /*products*/) {}
    virtual std::vector<PayProductInfo> paylist() { return {}; }
    virtual void pay(const std::string& /*productId*/) {}
    /// Opens the purchase of the platform's membership.
    virtual void openVIP() {}

    virtual bool hasUserCenter() { return false; }
    virtual void userCenter() {}
    virtual bool hasNewMsg() { return false; }
    virtual void resetNewMsg() {}
    /// 0 asks for the usual page.
    virtual void openCustomerService(int /*pageType*/ = 0) {}

    /// Plays a file in a view of the system, and calls `finish` at its end. False when the kit has no such view.
    virtual bool showVideoView(const std::string& /*path*/, std::function<void()> /*finish*/) { return false; }
    virtual void hideVideoView() {}
};

/// Holds the current kit.
struct CoopSdkProxy {
    /// Empty between two sign-ins.
    static Ref<CoopSdk> instance();
    /// Disposes the former kit.
    static void instance(Ref<CoopSdk> kit);
    /// That of the current kit; an empty map without one.
    static Value loginData();
    /// Calls one of the current kit's operations by its name, such as "openVIP". Without a kit nothing happens.
    static std::any callFunc(const std::string& functionName, const Operations<CoopSdk>::Arguments& params = {});
};

/// The game runs in the web page of the platform that has a membership and a currency of its own.
bool isDovrelWeb();

} // namespace zizod
