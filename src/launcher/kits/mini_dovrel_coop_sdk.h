#pragma once

#include "channel/native/hosting_page.h"
#include "launcher/kits/mini_coop_sdk.h"

namespace zizod::launcher {

/// The web platform's page has signed the player in and chosen his server, and tells both in its parameters.
class MiniDovrelCoopSdk : public MiniCoopSdk {
public:
    MiniDovrelCoopSdk() { page_->setup(); }

    void init(const std::map<std::string, std::string>& pageParameters) override;
    void sdkLogin() override { signedIn({loginJsonData["openid"].text(), loginJsonData["pf"].text()}); }
    void gameLogin() override;
    Value baseInfo() override { return Value::map({{"loginChannel", loginJsonData["pf"]}}); }

private:
    void fetchServers();
    void chooseServer();

    Ref<HostingPage> page_ = make<HostingPage>();
    Scope lookup_;
};

} // namespace zizod::launcher
