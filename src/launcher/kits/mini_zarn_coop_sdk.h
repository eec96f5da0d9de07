/*
 * Declares a sign-in kit that needs no start of its own, so init() reports success at once. The
 * same two callbacks serve the constructor's registration and each sdkLogin().
 */
#pragma once

#include "channel/native/zarn_extension.h"
#include "launcher/kits/mini_coop_sdk.h"

namespace zizod::launcher {

/// Signs the player in through the publisher's native kit. It keeps hearing of sign-ins while the game runs.
class MiniZarnCoopSdk : public MiniCoopSdk {
public:
    // The callbacks are members with initialisers, so they exist before this body runs.
    MiniZarnCoopSdk() { native_->setLoginCallback(loggedIn_, loginFailed_); }

    void init(const std::map<std::string, std::string>&) override { dispatchEventWith(SDK_INIT_SUCCESS_EVENT); }
    void sdkLogin() override;
    void gameLogin() override;
    void exit() override;
    Value baseInfo() override { return Value::map({{"loginChannel", "zarn"}}); }
    std::string networkType() override { return native_->getNetwork(); }
    void log(const std::string& content) override { native_->log(content); }

private:
    void loggedIn(const std::string& json);
    void loginFailed(int code);

    Ref<ZarnExtension> native_ = make<ZarnExtension>();
    // Tied to scope(), as is loginFailed_, since the lambda holds a bare this.
    const NativeExtension::Told loggedIn_{scope(), [this](const std::string& json) { loggedIn(json); }};
    const NativeExtension::Failed loginFailed_{scope(), [this](int code) { loginFailed(code); }};
};

} // namespace zizod::launcher
