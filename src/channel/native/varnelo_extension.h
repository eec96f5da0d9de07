#pragma once

#include "channel/native/device_service.h"
#include "channel/native/phone_extension.h"

namespace zizod {

/// The developer's own native kit, which also stands in front of many Android stores. "loginChannel" names the store.
class VarneloExtension : public PhoneExtension {
public:
    static constexpr auto EXTENSION_ID = "com.kx41.ane";
    using Text = const std::string&;

    VarneloExtension() : PhoneExtension(EXTENSION_ID, "varnelo_") {}

    void init(Done success, Done error);
    bool hasInit() { return call("varnelo_function_has_init").flag(); }
    bool hasLogin() { return call("varnelo_function_haslogin").flag(); }
    std::string getLoginData() { return call("varnelo_get_login_data").text(); }
    void verifyLogin(Text sdkUid, Text token) { call("varnelo_function_verify_login", {sdkUid, token}); }
    void setLogoutCallback(Done success, Failed failure);
    void logout(Done success, Failed failure);

    bool hasUserCenter() { return call("varnelo_function_has_user_center").flag(); }
    /// Opens the user centre.
    void userInfo() { call("varnelo_function_user"); }
    bool hasNewMsg() { return call("varnelo_has_new_msg").flag(); }
    void resetNewMsg() { call("varnelo_reset_new_msg"); }
    void showFloatBtn(bool show) { call("varnelo_set_float_btn", {show}); }
    bool hasSwitchAccount() { return call("varnelo_function_has_switch_account").flag(); }
    void switchAccount() { call("varnelo_function_switch_account"); }
    bool hasGuestBind() { return call("varnelo_has_guest_bind").flag(); }
    void guestBind() { call("varnelo_guest_bind"); }
    int authType() { return call("varnelo_auth_type").whole(); }

    void regProduct(Text productsJson) { call("varnelo_function_reg_product", {productsJson}); }
    std::string getPayChannel(Text id) { return call("varnelo_function_get_pay_channel", {id}).toText(); }
    /// Both get the order's result as JSON.
    void pay(Text productId, Text name, Text orderId, const Value& extra, Told success, Told failure);
    /// Until this call the kit keeps a paid order and its receipt.
    void payConfirm(Text orderId) { call("varnelo_function_pay_confirm", {orderId}); }
    /// One of the two comes for each order that the kit still keeps.
    void checkUnpay(Told success, Told failure);

    /// Whether the kit has an exit view of its own.
    bool hasExitView() { return call("varnelo_function_has_exit").flag(); }
    /// Runs `confirmed` when the player agrees in the kit's exit view; `askInstead` where that can't be shown.
    void showExitView(Done confirmed, Done askInstead);
    void exit() { call("varnelo_function_exit"); }
    void setUserInfo(Text json) { call("varnelo_set_user_info", {json}); }
    /// Sends an event to the kit's statistics, with the project and the device.
    void usageLog(const char* type, Value::Members fields);
    void showAdView() { call("varnelo_show_ad_view"); }
    void showCompactView(bool readOnly) { call("varnelo_show_compact_view", {readOnly}); }
    /// `progress` gets a ratio, which ends with 1.
    void install(Text apkUrl, Text filePath, Told progress, Done failure);
    void install2(Text filePath, Done failure);
    Value keyboardSize() { return call("varnelo_keyboard_size"); }
    Value getInvokeMsg() { return call("varnelo_get_invoke_msg"); }

    void openWebView(Text url) { call("varnelo_open_web_view", {url}); }
    void showWebView(Text url, int left, int top, int right, int bottom) {
        call("varnelo_show_web_view", {url, left, top, right, bottom});
    }
    void closeWebView() { call("varnelo_close_web_view"); }
    void webViewGoBack() { call("varnelo_web_view_back"); }
    void nativePush(const Value& notice);
    std::string getPushDevId() { return call("varnelo_get_push_dev_id").toText(); }
    void setPushCallback(Told received, Told gotId);

    DeviceService device{*this, "varnelo_"};

private:
    bool hasFullScreen(const Value& loginData) override;
    void setOrderCallback(Told success, Told failure);
};

} // namespace zizod
