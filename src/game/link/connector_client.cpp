#include "game/link/connector_client.h"

#include "connector/connector_manager.h"
#include "display/stage.h"
#include "game/coop_sdk.h"
#include "game/feature_hooks.h"
#include "game/link/connector_defaults.h"
#include "game/link/default_connector_listener.h"
#include "game/link/player_data_ready.h"
#include "game/main.h"
#include "platform/app.h"
#include "shell/gettext.h"
#include "shell/servers.h"
#include "ui/loading_tip.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

constexpr Ms REQUEST_PATIENCE{30000};

// Whether an alert is open is asked of the alert itself: others may close it without running its step.
Weak<Alert> networkAlert, otherAlert;

void freeTheScreen() {
    LoadingTip::hide();
    Stage::get().touchable(true);
}

void showAlert(Weak<Alert>& slot, const std::string& text, void (*action)()) {
    FeatureHooks::get().stopTutorial();
    ConnectorClient::isDisconnect = true;
    ConnectorClient::isReconnection = false;
    freeTheScreen();
    slot = TipWin::alert(text, action);
}

void raiseAlert(Weak<Alert>& slot, std::string text, void (*action)()) {
    const auto raise = [&slot, text = std::move(text), action] {
        // An alert of the game would lie below the launcher's screen.
        if (Main::launcherShown()) return Main::giveUp(text);
        if (!networkAlert.lock() && !otherAlert.lock()) showAlert(slot, text, action);
    };
    // A push that was held back raises its alert at once, not behind the close that was held after it.
    App::get().isActive() ? raise() : App::get().whenActive(ConnectorClient::scope(), raise);
}

} // namespace

void ConnectorClient::connect() {
    disconnect();
    const ServerVO server = Servers::selectedServer.value_or(ServerVO());
    RequestCallback::EXPIRED_TIME = REQUEST_PATIENCE;
    isDisconnect = false;
    LoadingTip::show(0);
    ConnectorManager::setup({.publicKey = Params::getEncodeKey(),
                             .host = server.host,
                             .port = server.port,
                             .serviceId = static_cast<uint32_t>(toWhole(server.serviceId)),
                             .tgw = Params::getTgw()},
                            make<ConnectorDefaultCallback>(), make<DefaultConnectorListener>(), {},
                            make<DefaultForwardHandler>());
    FeatureHooks::get().subscribePushes();
}

void ConnectorClient::reconnection() {
    isReconnection = true;
    connect();
}

void ConnectorClient::checkConnect() {
    if (isDisconnect && !isReconnection && !firstConnect) reconnection();
}

void ConnectorClient::disconnect() {
    // In this order, so that no step of the login takes the failure of its requests for an answer.
    scope().renew();
    PlayerDataReady::abandon();
    ConnectorManager::destroy();
    ConnectorManager::abandonRequests();
}

Scope& ConnectorClient::scope() {
    static Scope link;
    return link;
}

void ConnectorClient::restart() {
    if (const auto kit = CoopSdkProxy::instance()) kit->sdkLogin();
}

void ConnectorClient::duplicateLogin() { raiseAlert(otherAlert, gettext("重复登录"), restart); }

void ConnectorClient::reconnectionIOTip() { raiseAlert(networkAlert, gettext("网络异常"), reconnection); }

void ConnectorClient::reconnectionTimeoutTip() {
    raiseAlert(otherAlert, gettext("网络连接超时，请重试"), checkConnect);
}

void ConnectorClient::loginRefused(const std::string& message) {
    raiseAlert(otherAlert, gettext("登录失败，") + message, restart);
}

void ConnectorClient::requestDropped() {
    App::get().whenActive(scope(), [] {
        if (isReconnection || Main::launcherShown()) return;
        // The sender may have put up a mask for an answer that will never come.
        if (networkAlert.lock()) return freeTheScreen();
        showAlert(networkAlert, gettext("网络异常"), reconnection);
    });
}

} // namespace zizod
