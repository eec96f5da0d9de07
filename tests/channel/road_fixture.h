#pragma once

#include "channel/corvane_coop_sdk.h"
#include "controls/alert.h"
#include "practice/gateway_fixture.h"
#include "ui/screen_fixture.h"

namespace zizod {

/// A kit whose sign-in the server checks.
struct CheckedKit : CorvaneCoopSdk {
    static constexpr auto TOKEN = "a-secret";
    void gameLogin() override { verifyLogin(8, Value::map({{"sdkUid", accountId}, {"token", TOKEN}})); }
};

/// A scene with nothing in it but a ground that takes touches.
class BareScene : public WindowBase {
public:
    BareScene() : WindowBase({.modal = false, .centred = false}) { name("bareScene"); }

private:
    void build() override;
};

/// The game from its entry on, against a practice gateway. The launcher and the city are bare stand-ins.
class RoadFixture : public ScreenFixture {
public:
    static constexpr auto KEY = "abcdefghijklmnopqrst";

    explicit RoadFixture(practice::Options options = {});
    ~RoadFixture() override;

    /// What the launcher does when the player has chosen a server.
    template<class Kit = CorvaneCoopSdk> Ref<Kit> handOver(const std::string& account) {
        const auto kit = make<Kit>();
        kit->accountId = account;
        enter();
        return kit;
    }
    /// The same for a kit that has been made already.
    void enter();
    /// Hands the veteran over and waits for the city.
    void reachCity();

    /// Steps the clock by a hundredth of a second a frame until that holds; false when it never does.
    static bool eventually(const std::function<bool()>& reached);
    static bool shows(const std::string& words);
    /// The city is there, nothing covers it, and no count behind the loading mask is left over.
    static bool cityIsUsable();
    /// Waits for an alert of the game with these words, and confirms it.
    static void confirmAlert(const std::string& words);
    static int openAlerts();

    int timesHeard(const std::string& path) const;
    void awaitRequest(const std::string& path, int times = 1) const;
    /// What the launcher was told, less the status lines.
    std::vector<std::string> alerts() const;

    GatewayFixture server;
    practice::Gateway& gateway = server.gateway;
    std::string os = "pc_versions", resources = "res", serviceId = "1", moreSettings;
    int port = gateway.port();
    Ref<Container> launcher = make<Container>();
    std::vector<std::string> messages;
    int restarts = 0;
};

} // namespace zizod
