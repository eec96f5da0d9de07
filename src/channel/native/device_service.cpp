/*
 * Gathers what a native extension tells about the device and completes it for the login.
 */
#include "channel/native/device_service.h"

#include "shell/params.h"

namespace zizod {

Value DeviceService::deviceInfo() {
    if (device_.isNone()) device_ = nativeObject(call("function_device").text());
    // The copy matters because `clientInfo` writes the login's keys into it, which must not end up
    // in `device_`.
    return Value::map(device_.members());
}

Value DeviceService::clientInfo(const Value& loginData) {
    Value info = deviceInfo();
    info.set("platform", loginData["platform"]);
    info.set("login_channel", loginData["loginChannel"]);
    info.set("ip", loginData["ip"]);
    if (Params::isIOS()) info.set("bundleIdentifier", baseInfo()["bundleIdentifier"].text());
    return info;
}

} // namespace zizod
