/*
 * Leads from a joined link to a login, and after a reconnection back into the game. A join first
 * needs a service id: from the configuration, from an earlier login, or from a list that the
 * gateway is asked for. Then the channel's kit logs in or, when a player is already known, that
 * player is logged in again. The query's time-out, the list and the failure of a repeated login
 * are bound to the link's scope and lapse with it.
 */
#include "game/link/default_connector_listener.h"

#include "base/log.h"
#include "base/split.h"
#include "connector/actions/login_action.h"
#include "connector/connector_manager.h"
#include "controls/tap.h"
#include "display/ui_text_field.h"
#include "game/coop_sdk.h"
#include "game/feature_hooks.h"
#include "game/link/connector_client.h"
#include "game/link/player_data_ready.h"
#include "game/main.h"
#include "platform/app.h"
#include "platform/loop.h"
#include "shell/gettext.h"
#include "shell/records/player_info.h"
#include "shell/servers.h"
#include "ui/popups.h"
#include "ui/scenes.h"
#include "ui/stack_manager.h"

namespace zizod {
namespace {

// The former popups and scenes stay until the new data has been loaded; only then are they cleared
// and the first scene opened. When the load is abandoned, none of that happens.
void resumeGame(ZizodPlayerDto& player) {
    PlayerInfo::playerDto(&player);
    PlayerDataReady::start([] {
        ChannelKit::current().uploadUserInfo(UserInfoReport::ENTERED);
        Popups::instance().clear();
        StackManager::empty();
        FeatureHooks::get().stopTutorial();
        Scenes::clear(true);
        openFirstScene();
    });
}

void logInAgain() {
    const LoginVO& login = PlayerInfo::loginVO();
    const Callback<> failed(ConnectorClient::scope(), ConnectorClient::lost);
    const auto timedOut = [failed] {
        // The failure is reported after a time-out as well. Without the cancelling, `lost` would
        // end the link that `slow` keeps for a late answer.
        failed.cancel();
        ConnectorClient::slow();
    };
    const auto late = [](ZizodPlayerDto& player) {
        ConnectorClient::cameLate();
        resumeGame(player);
    };
    ConnectorManager::request(LoginAction::login2(PlayerInfo::playerDto()->id, login.accountId,
                                                  ConnectorManager::config().localIp, login.loginInfo),
                              "重登",
                              {.onSuccess = resumeGame,
                               .onError = [](ErrorResponse& error) { ConnectorClient::loginRefused(error.message); },
                               .onTimeout = timedOut,
                               .afterFailure = failed,
                               .onLate = late});
}

void logIn() {
    // A player record from before means a reconnection, which needs no new sign-in.
    if (PlayerInfo::playerDto()) return logInAgain();
    if (const auto kit = CoopSdkProxy::instance()) kit->gameLogin();
}

void useService(uint32_t id) {
    // Written to both places: the configuration serves this link, while the login record lets
    // `onJoin` find the id again on a later one.
    ConnectorManager::config().serviceId = PlayerInfo::loginVO().serviceid = id;
    logIn();
}

void chooseService(int id) {
    // Keeps the choice for the next `connect`, which takes its service id from the selected
    // server. When no entry matches, the selection stays as it was and the id is used all the
    // same.
    for (const ServerVO& server : Servers::serverList)
        if (toWhole(server.serviceId) == id) Servers::selectedServer = server;
    useService(id);
}

} // namespace

void DefaultConnectorListener::onClose() {
    logLine("The link to the gateway is gone.");
    // After whatever a phone has held back: a last push may tell why the link has gone.
    App::get().whenActive(ConnectorClient::scope(), ConnectorClient::lost);
}

void DefaultConnectorListener::onJoin(int, const std::string&, int) {
    ConnectorClient::joined();
    reportStep("服务器连接成功");
    if (ConnectorManager::config().serviceId != 0) return logIn();
    const uint32_t known = PlayerInfo::loginVO().serviceid;
    // A known player never gets the list, even with id 0. With 0 in the configuration and 7 in the
    // login record, 7 is used; with 0 in both and no player, the gateway is asked.
    if (PlayerInfo::playerDto() || known != 0) return useService(known);
    ConnectorManager::queryServices(Servers::selectedServer.value_or(ServerVO()).serviceType);
    // The running task also marks the query as open: `onQueryService` ignores a list that comes
    // after the time-out, or a second one.
    queryTimeout_ =
        Loop::get().after(ConnectorClient::scope(), RequestCallback::EXPIRED_TIME, ConnectorClient::overdue);
}

void DefaultConnectorListener::onQueryService(const std::string&, const std::string& serviceList) {
    if (!queryTimeout_.active()) return; // Nobody has asked.
    queryTimeout_.cancel();
    const auto services = SplitUtils::split2IntStringDictionary(serviceList, ',', ':');
    if (services.empty()) return Main::giveUp(gettext("网络异常，请重试"));
    const auto chooser = make<Container>();
    chooser->name("serviceChooser");
    double y = 50;
    for (const auto& [id, name] : services) {
        const auto entry = make<UITextField>(0, 0, name, TextFormat{.size = 30, .colour = 0xFF0000, .bold = true});
        entry->autoSize(UITextField::both);
        entry->touchable(true);
        // `y` grows before it is used: with entries 40 high, the first stands at 50 + 90 = 140 and
        // the second at 230.
        entry->place(100, y += entry->height() + 50);
        // A bare pointer, since a counted one, held by an entry inside the chooser, would close a
        // circle of references.
        tap(entry, [holder = chooser.get(), id = id] {
            holder->dispose();
            chooseService(id);
        });
        chooser->add(entry);
    }
    // On the stage it would lie below the launcher's loading screen.
    if (const auto root = Main::mRoot()) root->add(chooser);
    ConnectorClient::scope().atEnd([chooser] { chooser->dispose(); });
}

// Needs a player record, which is read without a test. The tutorial is started first, so that
// `tutorialLeads` can tell whether it has taken over; a running battle goes before both it and the
// city.
void openFirstScene() {
    const FeatureHooks& features = FeatureHooks::get();
    features.startTutorial();
    if (const auto battle = PlayerInfo::playerDto()->battleData) return features.openBattle(battle);
    if (!features.tutorialLeads()) Scenes::showCity();
}

} // namespace zizod
