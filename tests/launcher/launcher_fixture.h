/*
 * Lets a test run the launcher as a player meets it. The constructor sets default parameters and
 * installs the kit; a test may change either before start(), then follows the screen with sees()
 * and press(). The root, the server finder, the kit's proxy and the app descriptor are shared by
 * all tests, so the destructor clears or restores them.
 */
#pragma once

#include "display/search.h"
#include "display/stage_fixture.h"
#include "launcher/server_finder.h"
#include "launcher/upgrade.h"
#include "launcher/windows/root.h"
#include "platform/app.h"
#include "platform/run_until.h"
#include "platform/temporary_storage.h"
#include "practice/web_site.h"
#include "shell/params.h"

#include <gmock/gmock.h>

namespace zizod::launcher {

/// A channel that signs the player in at once, and notes what it is asked.
struct StandInKit : MiniCoopSdk {
    // Success is dispatched inside the call, so listeners have to be attached before it.
    void init(const std::map<std::string, std::string>&) override { dispatchEventWith(SDK_INIT_SUCCESS_EVENT); }
    void sdkLogin() override {
        ++signIns;
        dispatchEventWith(SDK_LOGIN_SUCCESS_EVENT, false, SignInData{"10086", channel});
    }
    Value baseInfo() override { return Value::map({{"loginChannel", channel}}); }
    std::string networkType() override { return "WIFI"; }
    void updateLog(Update status) override { updates.push_back(int(status)); }

    std::string channel = "zarn";
    int signIns = 0;
    std::vector<int> updates;
};

/// The launcher with a storage folder and a web site of its own, and a game that only counts its starts.
class LauncherFixture : public StageFixture {
public:
    LauncherFixture() {
        configure(Params::PC);
        MiniCoopSdkProxy::instance(kit);
    }
    ~LauncherFixture() override {
        root().removeAll(true);
        ServerFinder::instance().reset();
        MiniCoopSdkProxy::instance(nullptr);
        App::get().descriptor(descriptor_);
    }

    // An empty webBase means the fixture's own site. The whole configuration is replaced each
    // time.
    void configure(const std::string& os, const std::string& webBase = "", const std::string& version = "1") {
        Params::setup({.xmlConfig = readXml("<config os='" + os + "' version='" + version + "'><res base='res'/>" +
                                            "<webserver base='" + (webBase.empty() ? site.address() : webBase) +
                                            "'/></config>")});
    }
    void start() {
        Upgrade::init([this](Ref<Container>) { ++gameStarts; });
    }

    static bool sees(const std::string& words) {
        return runUntil([&] { return bool(search::first("~" + words)); }, 0.05);
    }
    // Waits until the target can be reached, not merely found. Otherwise it throws, which ends the
    // test and names the words on screen.
    static void press(const std::string& path) {
        std::optional<Point> spot;
        runUntil([&] { return (spot = search::spotOn(search::first(path))).has_value(); }, 0.05);
        if (!spot) throw std::runtime_error("Can't reach " + path + " among: " + search::words());
        tapAt(*spot);
    }

    // Declared before the site, whose patch folder lies inside it.
    TemporaryStorage storage;
    practice::WebSite site{{.gatewayPort = 4711, .patches = storage.path() / "offered"}};
    Ref<StandInKit> kit = make<StandInKit>();
    int gameStarts = 0;

private:
    // Copied before any test can replace the descriptor.
    Descriptor descriptor_ = App::get().descriptor();
};

} // namespace zizod::launcher
