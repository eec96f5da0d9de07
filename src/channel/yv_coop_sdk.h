/*
 * Joins two native objects to the shared paying flow: the store handles sign-in, payment and its
 * own centre, the helper handles logging, sharing and device info. The private overrides supply
 * the account id, the order's fields and the steps after a login is verified or an order is
 * created.
 */
#pragma once

#include "channel/native/yv_ane.h"
#include "channel/paying_coop_sdk.h"

namespace zizod {

/// The kit of the iOS app store that brings its own sign-in and payment.
class YvCoopSdk : public PayingCoopSdk {
public:
    static constexpr int LOGIN_SDKID = 9;

    YvCoopSdk(Ref<YvAne> store, Ref<YvExtension> helper, const Value& loginData, std::string tokenId);

    void userCenter() override { store_->showSDKCenter(); }
    // Opens the same page as userCenter, so the number passed in has no effect.
    void openCustomerService(int = 0) override { store_->showSDKCenter(); }
    void notifySubscribe() override { subscribe(tokenId_); }
    void log(const std::string& text) override { helper_->log(text); }
    int shareHasPlatform() override { return helper_->device.shareHasPlatform(); }
    void share(int target, const std::string& request, const Bitmap* picture) override {
        helper_->device.share(target, request, picture);
    }

private:
    // Reads what loginVerified stored under this key, so the two must keep the same name.
    std::string getAccountId() override { return loginJsonData["sdkUid"].toText(); }
    void loginVerified(const VerifySdkLoginDto& verdict) override;
    void fillOrder(Value& order, const PayProductInfo& product) override { addPrice(order, product, "myyv"); }
    void startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) override;

    Ref<YvAne> store_;
    Ref<YvExtension> helper_;
    std::string tokenId_;
};

} // namespace zizod
