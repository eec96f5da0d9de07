#include "game/link/connector_client.h"

#include "connector/connector_manager.h"
#include "display/stage.h"
#include "game/coop_sdk.h"
#include "game/feature_hooks.h"
#include "game/link/connector_defaults.h"
#include "game/link/default_connector_listener.h"
#include "game/link/doubts.h"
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

enum class LinkState {
    none, ///< Nobody misses it: the launcher leads.
    connecting,
    joined,
    ended, ///< The player has been told why.
};

/// Why a link has ended, and what follows when the player confirms that.
struct Ending {
    std::string text;
    void (*wayOn)() = nullptr;
};

struct Link {
    LinkState state = LinkState::none;
    Ending ending;
    /// Others may close it without running its step.
    Weak<Alert> alert;
    Scope scope;
};

Link& link() {
    static Link one;
    return one;
}

void leave(LinkState next) {
    // First, since requests that fail now may make others.
    link().state = next;
    // In this order, so that no step of the login takes the failure of its requests for an answer.
    link().scope.renew();
    Doubts::forget();
    PlayerDataReady::abandon();
    ConnectorManager::destroy();
    ConnectorManager::abandonRequests();
}

void leadOn() {
    if (link().state != LinkState::none) link().ending.wayOn();
}

void signInAgain() {
    if (const auto kit = CoopSdkProxy::instance()) kit->sdkLogin();
}

void tellOfTheEnd() {
    // The sender of a request may have put up a mask for an answer that will never come.
    LoadingTip::hide();
    Stage::get().touchable(true);
    if (link().alert.lock()) return;
    link().alert = TipWin::alert(link().ending.text, leadOn);
}

void end(Ending ending) {
    const auto tell = [ending] {
        if (link().state == LinkState::ended) return;
        // An alert of the game would lie below the launcher's screen.
        if (Main::launcherShown()) return Main::giveUp(ending.text);
        FeatureHooks::get().stopTutorial();
        ConnectorClient::cameLate(); // A question about a slow login is out of date.
        link().ending = ending;
        leave(LinkState::ended);
        tellOfTheEnd();
    };
    // A push that was held back tells at once, not behind the close that was held after it.
    App::get().isActive() ? tell() : App::get().whenActive(link().scope, tell);
}

} // namespace

void ConnectorClient::connect() {
    leave(LinkState::connecting);
    const ServerVO server = Servers::selectedServer.value_or(ServerVO());
    RequestCallback::EXPIRED_TIME = REQUEST_PATIENCE;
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

bool ConnectorClient::isConnecting() { return link().state == LinkState::connecting; }

void ConnectorClient::joined() { link().state = LinkState::joined; }

void ConnectorClient::disconnect() { leave(LinkState::none); }

Scope& ConnectorClient::scope() { return link().scope; }

void ConnectorClient::loggedOut() {
    Main::dispatchMsgToOriginStage(Main::Status::greeting, gettext("服务器已结束本次登录，请重新登录"));
    signInAgain();
}

void ConnectorClient::lost() { end({gettext(Main::launcherShown() ? "网络异常，请重试" : "网络异常"), connect}); }

void ConnectorClient::overdue() { end({gettext("网络连接超时，请重试"), connect}); }

void ConnectorClient::slow() {
    App::get().whenActive(scope(), [] {
        link().ending = {gettext("网络连接超时，请重试"), connect};
        tellOfTheEnd();
    });
}

void ConnectorClient::cameLate() {
    if (const auto question = link().alert.lock()) question->removeFromParent(true);
}

void ConnectorClient::duplicateLogin() { end({gettext("重复登录"), signInAgain}); }

void ConnectorClient::loginRefused(const std::string& message) { end({gettext("登录失败，") + message, signInAgain}); }

void ConnectorClient::requestDropped() {
    App::get().whenActive(scope(), [] {
        if (link().state == LinkState::joined) return lost();
        if (link().state == LinkState::ended) tellOfTheEnd();
    });
}

} // namespace zizod
