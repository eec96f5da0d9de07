#pragma once

#include "channel/native/varnelo_extension.h"
#include "launcher/kits/mini_coop_sdk.h"

namespace zizod::launcher {

/// Signs the player in through the developer's own native kit, by the rules of the store that the package is from, and
/// feeds that kit's statistics.
class MiniVarneloCoopSdk : public MiniCoopSdk {
public:
    void init(const std::map<std::string, std::string>&) override;
    void sdkLogin() override;
    void logout() override { native_->logout({}, {}); }
    void userCenter() override { native_->hasUserCenter() ? native_->userInfo() : sdkLogin(); }
    void exit() override;
    void gameLogin() override;
    void updateLog(Update status) override;
    Value baseInfo() override;
    void installApk(const std::string& url, const std::string& filePath, std::function<void(double)> progress,
                    std::function<void()> fail) override;

    bool hasNewMsg() override { return native_->hasNewMsg(); }
    void resetNewMsg() override { native_->resetNewMsg(); }
    void log(const std::string& content) override { native_->log(content); }
    void showAdView() override { native_->showAdView(); }
    std::string networkType() override { return native_->getNetwork(); }

private:
    void initialised();
    void loggedIn(const std::string& json);
    void loginFailed(int code);
    void loggedOut();
    void logoutFailed(int code);

    Ref<VarneloExtension> native_ = make<VarneloExtension>();
    const NativeExtension::Told loggedIn_{scope(), [this](const std::string& json) { loggedIn(json); }};
    const NativeExtension::Failed loginFailed_{scope(), [this](int code) { loginFailed(code); }};
    Value loginJsonDataBak_; ///< What held before the sign-in that is under way.
    Value baseInfo_;
    int64_t reachLoginViewTime_ = 0, updateStartTime_ = 0;
    Weak<Disposable> currentExitWin_;
};

} // namespace zizod::launcher
