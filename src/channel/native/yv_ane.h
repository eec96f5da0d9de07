#pragma once

#include "channel/native/device_service.h"

namespace zizod {

/// The app store's native kit. Its news comes under the codes below.
class YvAne : public NativeExtension {
public:
    static constexpr auto EXTENSION_ID = "com.kelvorn.YvAne";
    static constexpr auto YV_DYLIB_LOAD_SUCCEED_CALLBACK = "yvDylibLoadSucceedCallBack";
    static constexpr auto YV_LOGIN_CALLBACK = "yvLoginSuccessCallBack"; ///< With the store's user id.
    static constexpr auto YV_LOGOFF_CALLBACK = "yvLogOffCallBack";
    static constexpr auto YV_PAYRESULT_CALLBACK = "yvPayResultCallBack"; ///< With a result code.
    static constexpr auto YV_CENTERDIDSHOW_CALLBACK = "yvCenterDidShowCallBack";
    static constexpr auto YV_CENTERDIDCLOSE_CALLBACK = "yvCenterDidCloseCallBack";
    /// All but the first are failures that the store has explained itself.
    enum PayResultCode {
        YvPayResultCodeSucceed = 0,
        YvPayResultCodeUserOffLine = 999,
        YvPayResultCodeForbidden = 1001,
        YvPayResultCodeUserNotExist,
        YvPayResultCodeParamLost,
        YvPayResultCodeNotSufficientFunds,
        YvPayResultCodeGameDataNotExist,
        YvPayResultCodeDeveloperNotExist,
        YvPayResultCodeZoneNotExist,
        YvPayResultCodeSystemError,
        YvPayResultCodeFail,
        YvPayResultCodeCommunicationFail,
        YvPayResultCodeUntreatedBillNo,
        YvPayResultCodeCanel,
        YvPayResultCodeAccountIsLocked,
    };
    using Text = const std::string&;

    /// From now on it finishes the payments that come back from other applications.
    YvAne();

    void initSDKPlatform(int appId, Text appKey) { call("initSDKPlatform", {appId, appKey}); }
    void startYvSDK() { call("startYvSDK"); }
    void login() { call("login"); }
    void logout() { call("logout"); }
    /// 1 while somebody is signed in.
    int loginState() { return toWhole(call("loginState").toText()); }
    bool signedIn() { return loginState() == 1; }
    void tokenVerifyCallBack(bool accepted) { call("tokenVerifyCallBack", {accepted}); }
    void showSDKCenter() { call("showSDKCenter"); }
    void exchangeGoods(double price, Text billNo, Text title, Text roleId, int zoneId) {
        call("exchangeGoods", {price, billNo, title, roleId, zoneId});
    }
    void alixPayResult(Text url) { call("alixPayResult", {url}); }
    void setRechargeAmount(int amount) { call("setRechargeAmount", {amount}); }
    void setIsOpenNSlogData(bool on) { call("setIsOpenNSlogData", {on}); }
    void setBuoyPosition(int x, int y) { call("setBuoyPosition", {x, y}); }
};

/// The game's own native helper in that store's build.
class YvExtension : public NativeExtension {
public:
    static constexpr auto EXTENSION_ID = "com.yv.ane";

    YvExtension() : NativeExtension(EXTENSION_ID) {}

    void log(const std::string& content) { call("yv_log", {content}); }
    std::string getNetwork() { return call("yv_network_info").toText(); }

    DeviceService device{*this, "yv_"};
};

} // namespace zizod
