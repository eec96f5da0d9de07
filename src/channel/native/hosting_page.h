#pragma once

#include "base/text.h"
#include "channel/native/native_extension.h"
#include "shell/params.h"

namespace zizod {

/// The script functions of the web platform's page, in which the game runs.
class HostingPage : public NativeExtension {
public:
    static constexpr auto EXTENSION_ID = "page";

    HostingPage() : NativeExtension(EXTENSION_ID) {}

    void setup() { call("setup"); }
    void buyBoxShow(const std::string& urlParams) { call("buyBoxShow", {appId(), urlParams}); }
    void openGameVIPService() { call("openGameVIPService", {appId()}); }

private:
    static int appId() { return toWhole(Params::setting("coop", "appId")); }
};

} // namespace zizod
