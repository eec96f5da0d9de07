#pragma once

#include "base/text.h"
#include "channel/native/native_extension.h"

namespace zizod {

/// What two of the extensions tell about device and package, and their sharing. Their functions differ by a prefix.
class DeviceService {
public:
    DeviceService(NativeExtension& native, std::string prefix) : native_(native), prefix_(std::move(prefix)) {}

    /// "loginChannel", and on iOS "bundleIdentifier".
    Value baseInfo() { return nativeObject(call("base_info").text()); }
    /// Read once; each caller gets a copy of its own.
    Value deviceInfo();
    /// The same with the keys that every login tells the server.
    Value clientInfo(const Value& loginData);

    void shareInit(int flag) { call("share_init", {flag}); }
    void shareUpdateApi(int flag, const std::string& appId) { call("share_update_api", {flag, appId}); }
    int shareHasPlatform() { return toWhole(call("share_has_platform").toText()); }
    void share(int flag, const std::string& json, const Bitmap* picture) { call("share", {flag, json}, picture); }

private:
    Value call(const char* function, std::vector<Value> arguments = {}, const Bitmap* picture = nullptr) {
        return native_.call(prefix_ + function, std::move(arguments), picture);
    }

    NativeExtension& native_;
    std::string prefix_;
    Value device_;
};

} // namespace zizod
