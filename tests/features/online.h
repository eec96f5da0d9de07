#pragma once

#include "connector/actions/data_cache_action.h"
#include "connector/actions/sdk_action.h"
#include "features/features.h"
#include "game/feature_hooks.h"
#include "game/link/connector_client.h"
#include "game/link/connector_defaults.h"
#include "game/link/player_data_ready.h"
#include "platform/json.h"
#include "practice/answers/channel.h"
#include "practice/gateway_fixture.h"
#include "shell/signed_in.h"
#include "ui/screen_fixture.h"

namespace zizod {

/// All features, connected to a practice gateway. No scene is shown. When a player has entered, the test ends by
/// comparing his holders with the gateway's account.
struct Online : ScreenFixture {
    Online() {
        installFeatures();
        connect();
    }
    ~Online() override {
        ConnectorManager::reset();
        ConnectorClient::disconnect();
        GameInfo::instance() = {};
        FeatureHooks::get() = hooksBefore;
    }

    void connect() {
        server.connect(make<ConnectorDefaultCallback>());
        FeatureHooks::get().subscribePushes();
    }

    void logIn(const std::string& name = "veteran") {
        PlayerInfo::playerDto(server.login(name));
        GameInfo::instance().fillAtStart(*server.replyTo(DataCacheAction::getData()));
    }

    /// Logs in, through a channel that sells diamonds, and loads the player's data.
    void enter(const std::string& name = "veteran") {
        server.replyTo(SdkAction::verifySdkLogin(practice::DEVELOPER_SDK, writeJson(Value::map({{"userid", name}}))));
        logIn(entered = name);
        PlayerDataReady::start();
        server.settle();
    }

    /// Takes a record's class and its fields as JSON.
    void push(const std::string& record) {
        server.gateway.command("push " + record);
        server.settle();
    }

    /// Waits for all replies, and fails the test where the holders differ from the gateway's account.
    void expectAgreement();
    /// Spares the test the last comparison: it hands the client data that the gateway knows nothing of.
    void makeBelieve() { makesBelieve_ = true; }

    int timesAsked(const std::string& path) const { return std::ranges::count(server.gateway.heardPaths(), path); }
    /// A test may write into it.
    static ZizodPlayerDto& me() { return const_cast<ZizodPlayerDto&>(*PlayerInfo::playerDto()); }

    const FeatureHooks hooksBefore = FeatureHooks::get();
    GatewayFixture server;
    std::string entered; ///< The account of the last `enter`.

protected:
    void TearDown() override;

private:
    bool makesBelieve_ = false;
};

} // namespace zizod
