#include "game/main.h"

#include "display/stage.h"
#include "game/feature_hooks.h"
#include "game/game.h"
#include "game/link/connector_client.h"
#include "game/link/error_report.h"
#include "shell/app_utils.h"
#include "shell/gettext.h"
#include "shell/records/player_info.h"
#include "shell/sound_manager.h"
#include "ui/loading_tip.h"
#include "ui/popups.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

// Both belong to the stage, and last through all sign-ins.
Weak<Container> launcherRoot;
Weak<Game> game;
/// Whether the launcher's screen covers the game. A channel's kit may lay alerts there that have no part in that.
bool launcherLeads = false;

void startGame(StartParameters parameters) {
    Params::setup(parameters);
    parameters.encodeKey = Params::setting("connector", "key");
    Params::setup(std::move(parameters));
    FeatureHooks::get().clearLauncher = Main::clearLauncher;

    const auto made = make<Game>();
    game = made;
    Stage::get().addAt(made, 0);
    reportUncaughtErrors(made->scope());
    made->start();
}

} // namespace

void Main::main(Ref<Container> root, StartParameters parameters) {
    launcherRoot = root;
    launcherLeads = true;
    Stage::get().start();
    if (!game.lock()) return startGame(std::move(parameters));

    // The launcher also starts again by itself, after an alert; then the former player is still here.
    forgetPlayer();
    AppUtils::init();
    SoundManager::setStageVolume(1);
    ConnectorClient::connect();
}

void Main::dispatchMsgToOriginStage(Status status, const std::string& text) {
    if (const auto root = mRoot())
        root->dispatchEventWith(STAGE3D_MSG_EVENT, false, std::to_string(static_cast<int>(status)) + ":" + text);
}

void Main::giveUp(const std::string& text) {
    abandonLogin();
    dispatchMsgToOriginStage(Status::alertThenRestart, text);
}

void Main::tellDelay() { dispatchMsgToOriginStage(Status::alertThenRestart, gettext("网络连接超时，请重试")); }

void Main::abandonLogin() {
    ConnectorClient::disconnect();
    LoadingTip::hide();
    yieldToLauncher();
}

void Main::forgetPlayer() {
    FeatureHooks::get().stopTutorial();
    // Windows go first: what they do as they end may still ask the session.
    Popups::instance().clear();
    PlayerInfo::reset();
    ConnectorClient::disconnect();
    TipWin::clear();
    LoadingTip::hide();
    Stage::get().touchable(true);
}

void Main::yieldToLauncher() {
    launcherLeads = true;
    AppUtils::reset();
    // A phone that has just come to the front hasn't started the stage yet, and now never would.
    Stage::get().start();
}

Ref<Container> Main::mRoot() { return launcherRoot.lock(); }

bool Main::launcherShown() { return launcherLeads; }

void Main::clearLauncher() {
    launcherLeads = false;
    if (const auto root = mRoot()) root->removeAll(true);
}

void reportStep(std::string_view text) { Main::dispatchMsgToOriginStage(Main::Status::line, gettext(text)); }

} // namespace zizod
