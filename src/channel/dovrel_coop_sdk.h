#pragma once

#include "channel/native/hosting_page.h"
#include "channel/paying_coop_sdk.h"

namespace zizod {

/// The web platform's kit. The page has signed the player in, and settles payments with the server.
class DovrelCoopSdk : public PayingCoopSdk {
public:
    static constexpr int LOGIN_SDKID = 10;

    DovrelCoopSdk(Ref<HostingPage> page, const Value& pageParameters)
        : PayingCoopSdk(LOGIN_SDKID, pageParameters), page_(std::move(page)) {}

    void gameLogin() override;
    void openVIP() override { page_->openGameVIPService(); }
    /// The player leaves by closing the page.
    void exit() override {}

private:
    std::string getAccountId() override { return loginJsonData["openid"].toText(); }
    std::string clientInfo() override { return ""; }
    void fillOrder(Value& order, const PayProductInfo& product) override;
    void startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) override;

    Ref<HostingPage> page_;
};

} // namespace zizod
