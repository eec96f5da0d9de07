#pragma once

#include "channel/native/zarn_extension.h"
#include "channel/phone_coop_sdk.h"

namespace zizod {

/// The publisher's kit. The server gives this channel's prices in hundredths of a yuan, and hears from the publisher
/// how a payment has ended.
class ZarnCoopSdk : public PhoneCoopSdk {
public:
    static constexpr int LOGIN_SDKID = 11;

    ZarnCoopSdk(Ref<ZarnExtension> native, const Value& loginData)
        : PhoneCoopSdk(LOGIN_SDKID, native, loginData), native_(native) {}

    Value loginData() override { return Value::map(); }
    void exit() override { native_->exit({scope(), quit}); }
    void setRole(const std::string& id, const std::string& name) override { native_->setRole(id, name); }
    void setRank(const std::string& level) override { native_->setRank(level); }
    void floatInit(int y) override { native_->floatInit(y); }

    using PhoneCoopSdk::paylist;
    /// With the prices that the player will be asked for.
    std::vector<PayProductInfo> paylist() override;

private:
    std::string getAccountId() override { return accountId_; }
    void loginVerified(const VerifySdkLoginDto& verdict) override;
    void fillOrder(Value& order, const PayProductInfo& product) override { addPrice(order, product, "zarn"); }
    void startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) override;

    Ref<ZarnExtension> native_;
    std::string accountId_;
};

} // namespace zizod
