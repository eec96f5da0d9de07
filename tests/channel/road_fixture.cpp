/*
 * Runs the game from Main::main against a gateway on this machine, for tests that follow a player
 * from the launcher into the city. The constructor resets shared game state, mounts the launcher
 * container and waits for its layout; enter() then writes the chosen server and builds the config
 * from the fixture's fields. A test that wants another os, port or resource folder therefore has
 * to set it before the hand-over. The waiting helpers step the loop until their condition holds.
 */
#include "channel/road_fixture.h"

#include "display/quad.h"
#include "display/search.h"
#include "game/main.h"
#include "platform/app.h"
#include "platform/run_until.h"
#include "shell/layers.h"
#include "shell/records/game_info.h"
#include "shell/servers.h"
#include "ui/builder/launcher_layout.h"
#include "ui/loading_tip.h"
#include "ui/scenes.h"

namespace zizod {

void BareScene::build() { add(make<Quad>(720, 1280)); }

RoadFixture::RoadFixture(practice::Options options) : server(std::move(options)) {
    GameInfo::instance() = {};
    Scenes::city = {.make = [] { return make<BareScene>(); }};
    Main::restartLauncher = [this] { ++restarts; };
    stage().front().add(launcher);
    launcher->addEventListener(scope, Main::STAGE3D_MSG_EVENT,
                               [this](Event& event) { messages.push_back(*event.get<std::string>()); });
    bool loaded = false;
    loadLauncherLayout(scope, [&] { loaded = true; });
    EXPECT_TRUE(eventually([&] { return loaded; }));
}

RoadFixture::~RoadFixture() {
    // The callback set in the constructor captures this fixture, so it has to go before the
    // counter it raises does.
    Main::restartLauncher = nullptr;
    App::get().activate(true);
}

void RoadFixture::enter() {
    // A test may hand over more than once, and the launcher container is the same each time, so
    // what the last run left in it is cleared first.
    launcher->removeAll(true);
    launcher->add(make<Container>());
    Servers::selectedServer =
        ServerVO{.id = "1", .host = "127.0.0.1", .port = port, .serviceId = serviceId, .serviceType = "game"};
    Main::main(launcher, {.xmlConfig = readXml("<config os='" + os + "'><res base='" + resources +
                                               "'/><connector key='" + KEY + "'/>" + moreSettings +
                                               "<service base='https://help.test' product='cards'/></config>")});
}

void RoadFixture::reachCity() {
    handOver("veteran");
    ASSERT_TRUE(eventually(cityIsUsable)) << search::words();
}

bool RoadFixture::eventually(const std::function<bool()>& reached) { return runUntil(reached, 0.01); }

bool RoadFixture::shows(const std::string& words) { return search::words().find(words) != std::string::npos; }

bool RoadFixture::cityIsUsable() {
    const auto city = Scenes::mainCityScene();
    return city && city->onStage() && search::spotOn(city) && !Main::launcherShown() &&
           ConnectorManager::isConnected() && LoadingTip::requestsInFlight() == 0 &&
           LoadingTip::buildsInProgress() == 0;
}

void RoadFixture::confirmAlert(const std::string& words) {
    ASSERT_TRUE(eventually([&] { return openAlerts() > 0 && shows(words); })) << search::words();
    step();
    tapOn("~确定");
}

int RoadFixture::openAlerts() {
    return static_cast<int>(std::ranges::count_if(Layers::tipWinLayer()->children(),
                                                  [](const auto& child) { return bool(as<Alert>(child)); }));
}

int RoadFixture::timesHeard(const std::string& path) const {
    return static_cast<int>(std::ranges::count(gateway.heardPaths(), path));
}

void RoadFixture::awaitRequest(const std::string& path, int times) const {
    ASSERT_TRUE(eventually([&] { return timesHeard(path) >= times; })) << path;
}

// Filters a copy, so messages itself keeps everything: with "0:loading" and "full" in it, the
// result is just "full" while messages still holds both.
std::vector<std::string> RoadFixture::alerts() const {
    std::vector<std::string> found = messages;
    std::erase_if(found, [](const std::string& message) { return message.starts_with("0:"); });
    return found;
}

} // namespace zizod
