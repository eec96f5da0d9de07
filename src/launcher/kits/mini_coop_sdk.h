#pragma once

#include "base/event.h"
#include "base/operations.h"
#include "base/value.h"

#include <map>
#include <optional>

namespace zizod::launcher {

/// Who has signed in, and through which channel.
struct SignInData {
    std::string accountId;
    std::string channel;
    std::optional<std::string> appchannel = {};
};

/// The launcher's form of a publishing channel's kit: it signs the player in, and at the end makes the game's form of
/// the same kit. Each kit overrides what its channel can do.
class MiniCoopSdk : public EventDispatcher {
public:
    static constexpr auto SDK_INIT_SUCCESS_EVENT = "sdkInitSuccess";
    static constexpr auto SDK_LOGIN_SUCCESS_EVENT = "sdkLoginSuccess"; ///< Its data is the `SignInData`.
    static constexpr auto SDK_LOGOUT_SUCCESS_EVENT = "sdkLogoutSuccess";

    enum class Update { failed = -1, started, finished };

    /// Posts "sdkInitSuccess" when the channel is ready, possibly inside the call.
    virtual void init(const std::map<std::string, std::string>& /*pageParameters*/) {}
    /// The channel's way to leave; unless it has one, a question.
    virtual void exit();
    /// Makes the game's kit and gives it the sign-in.
    virtual void gameLogin() {}
    virtual void logout() {}
    /// Posts "sdkLoginSuccess" when the player has signed in.
    virtual void sdkLogin() {}
    /// What the next sign-in tells the player first, where the channel has a form of the launcher's for that.
    virtual void greetWith(const std::string& /*words*/) {}
    virtual void userCenter() {}
    /// For the channel's statistics.
    virtual void updateLog(Update) {}
    virtual bool hasNewMsg() { return false; }
    virtual void resetNewMsg() {}
    virtual void log(const std::string& /*content*/) {}
    /// What the channel tells about itself; the launcher reads "loginChannel".
    virtual Value baseInfo() { return Value::map(); }
    virtual void showAdView() {}
    /// Downloads and installs an Android package; `progress` ends with 1. A kit without an installer fails.
    virtual void installApk(const std::string& /*url*/, const std::string& /*filePath*/,
                            std::function<void(double)> /*progress*/, std::function<void()> fail) {
        fail();
    }
    /// "WIFI" when downloads cost the player nothing.
    virtual std::string networkType() { return ""; }

    std::string loginChannel() { return baseInfo()["loginChannel"].text(); }

    /// The channel's own login data, where it has any.
    Value loginJsonData;

protected:
    void signedIn(SignInData who);
    void signedOut();
    /// After a pause, so that a native kit that fails at once doesn't spin.
    void signInAgainSoon();
    /// An alert whose button signs in again.
    void offerNewSignIn(const char* why = "登录失败，请重试");
    static Ref<Disposable> askToQuit();

    /// A request for the sign-in that waits. The next one and the sign-in itself drop it, or he would be asked twice.
    Task retry_;

private:
    Weak<Disposable> exitQuestion_;
};

/// Holds the launcher's kit. It outlives every sign-in, as the native kit behind it does.
class MiniCoopSdkProxy {
public:
    /// At first the kit that "implClass" of the configuration names; throws when there is none of that name.
    static MiniCoopSdk& instance();
    static void instance(Ref<MiniCoopSdk> kit);
    /// Calls one of the kit's operations by its name, such as "networkType".
    static std::any callFunc(const std::string& functionName, const Operations<MiniCoopSdk>::Arguments& params = {});
};

} // namespace zizod::launcher
