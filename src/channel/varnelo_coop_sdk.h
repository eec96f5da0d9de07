/*
 * Declares the kit's side of the common flow: the overrides either forward to `native_` or supply
 * the steps that the base classes call during sign-in and payment. `loginJsonData`, inherited from
 * the base, is the shared state that identifies both the account and the store.
 */
#pragma once

#include "channel/native/varnelo_extension.h"
#include "channel/phone_coop_sdk.h"

namespace zizod {

/// The developer's own kit. It reports the player's steps to the native kit, and is the one kit that has the server
/// check and cancel payments.
class VarneloCoopSdk : public PhoneCoopSdk {
public:
    static constexpr int LOGIN_SDKID = 8;

    VarneloCoopSdk(Ref<VarneloExtension> native, const Value& loginData, std::string tokenId);

    // Handlers aren't set here but in the constructor, because only the first kit of a run gets
    // this call.
    void init() override { native_->showFloatBtn(true); }
    void exit() override;
    using PhoneCoopSdk::paylist;
    void paylist(std::vector<PayProductInfo> products) override;
    void uploadUserInfo(int code) override;
    void notifySubscribe() override;
    void softKeyBoard(bool shown) override;
    std::string deviceInfo() override;
    void vote() override;

    void openCustomerService(int pageType = 0) override { openServicePage(pageType); }
    bool hasUserCenter() override { return native_->hasUserCenter(); }
    void userCenter() override { native_->userInfo(); }
    bool hasNewMsg() override { return native_->hasNewMsg(); }
    void resetNewMsg() override { native_->resetNewMsg(); }
    int shareHasPlatform() override { return native_->device.shareHasPlatform(); }
    void share(int target, const std::string& request, const Bitmap* picture) override {
        native_->device.share(target, request, picture);
    }

private:
    // `loginVerified` stores this id, so reports that need it must come later.
    std::string getAccountId() override { return loginJsonData["sdkUid"].toText(); }
    void loginVerified(const VerifySdkLoginDto& verdict) override;
    void loginSuccess(ZizodPlayerDto& player) override;
    void fillOrder(Value& order, const PayProductInfo& product) override;
    bool masksPayment() const override;
    void startPayment(const PayProductInfo& product, const CreateOrderIdDto& order) override;

    // Reads the login data at each call and compares the whole name, so case and spelling must
    // match exactly.
    bool isChannel(std::string_view name) const { return loginJsonData["loginChannel"].text() == name; }
    void loginFailed(int code);
    void paid(const std::string& json);
    void notPaid(const std::string& json);

    // The same object that the base class holds as `phone_`, kept here under its full type for the
    // calls that only this kit has.
    Ref<VarneloExtension> native_;
    std::string tokenId_;
    // The loop's date at construction, in the same unit as the date that `loginSuccess` subtracts
    // it from.
    int64_t startLoadTime_;
    // Made once and passed to both `pay` and `checkUnpay`. They capture `this` and are bound to
    // its scope.
    const NativeExtension::Told paid_{scope(), [this](const std::string& json) { paid(json); }};
    const NativeExtension::Told notPaid_{scope(), [this](const std::string& json) { notPaid(json); }};
    // Weak, so that a question the player has already closed isn't kept alive and the next exit
    // opens a new one.
    Weak<Disposable> currentExitWin_;
};

} // namespace zizod
