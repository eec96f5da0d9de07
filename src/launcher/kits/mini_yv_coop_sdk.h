#pragma once

#include "channel/native/yv_ane.h"
#include "launcher/kits/mini_coop_sdk.h"

namespace zizod::launcher {

/// Signs the player in through the app store's native kit.
class MiniYvCoopSdk : public MiniCoopSdk {
public:
    MiniYvCoopSdk();

    void init(const std::map<std::string, std::string>&) override;
    void sdkLogin() override;
    void logout() override { store_->logout(); }
    void userCenter() override { store_->signedIn() ? store_->showSDKCenter() : sdkLogin(); }
    void gameLogin() override;
    Value baseInfo() override;
    std::string networkType() override { return helper_->getNetwork(); }

private:
    void loggedIn(const std::string& userId);

    Ref<YvAne> store_ = make<YvAne>();
    Ref<YvExtension> helper_ = make<YvExtension>();
    Value baseInfo_;
    bool libraryLoaded_ = false, started_ = false, firstLoginDelay_ = false;
    Scope turn_; ///< From `init` to the hand-over, after which the store's news is the game's.
};

} // namespace zizod::launcher
