#include "features/player_fixture.h"

#include "connector/actions/data_cache_action.h"
#include "features/data_hooks.h"
#include "game/connector_defaults.h"
#include "game/feature_hooks.h"
#include "game/player_data_ready.h"
#include "shell/game_info.h"

namespace zizod {

PlayerFixture::PlayerFixture() {
    installDataHooks();
    server.connect(make<ConnectorDefaultCallback>());
    FeatureHooks::get().subscribePushes();
    GameInfo::instance() = {};
    GameInfo::instance().fillAtStart(*server.replyTo(DataCacheAction::getData()));
    PlayerInfo::playerDto(server.login("veteran"));
    PlayerDataReady::start();
    server.settle();
    step();
}

PlayerFixture::~PlayerFixture() { FeatureHooks::get() = {}; }

std::string PlayerFixture::wordsIn(const char* path) {
    const auto object = search::first(path);
    return object ? std::string(trimmed(search::words(object))) : "(nothing is named " + std::string(path) + ")";
}

void PlayerFixture::console(const std::string& line) {
    server.gateway.command(line);
    server.settle();
}

int PlayerFixture::timesAsked(const std::string& path) const {
    return static_cast<int>(std::ranges::count(server.gateway.heardPaths(), path));
}

}
