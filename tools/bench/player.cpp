/*
 * Drives the whole client without a visible window against a gateway in the same process, and
 * times its frames. The constructor logs in and waits for the first scene; after that `cityFrame`
 * and `fight` advance the game through the one `meter_`. The gateway's callback sets `served_`,
 * which `fight` reads and clears to leave out frames that include the gateway's work.
 */
#include "player.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/ask.h"
#include "display/stage.h"
#include "features/battle/open_battle.h"
#include "features/battle/results/battle_result_win.h"
#include "features/battle/scene/battle_scene.h"
#include "features/features.h"
#include "game/main.h"
#include "platform/window.h"
#include "shell/servers.h"
#include "shell/session.h"
#include "ui/builder/launcher_layout.h"
#include "ui/popups.h"
#include "ui/scenes.h"

#include <algorithm>

namespace zizod::bench {
namespace {

constexpr int CITY_FRAMES = 120, PATIENCE = 100000;

Ref<BattleScene> battle() { return as<BattleScene>(Scenes::currentScene()); }

} // namespace

Player::Player() {
    Stage::reset();
    Session::renew();
    NativeWindow::get().open({.headless = true});
    Stage::get().drawUnseen(true);
    installFeatures();
    bool loaded = false;
    loadLauncherLayout(Stage::get().scope(), [&] { loaded = true; });
    // `Main::main` must wait for the launcher's layout, and the callback writes to a local, so the
    // constructor stays here until it has run.
    until([&] { return loaded; });

    kit_->accountId = "veteran";
    Servers::selectedServer = ServerVO{.id = "1", .host = "127.0.0.1", .port = gateway_.port(), .serviceId = "1"};
    Main::main(launcher_, {.xmlConfig = readXml(R"(<config os="pc_versions"><res base="res"/>)"
                                                R"(<connector key="practicepracticeprac"/></config>)")});
    gateway_.onRequest = [this](const auto&) { served_ = true; };
    until([] { return bool(Scenes::currentScene()); });
}

Player::~Player() {
    // The members outlive this body, so the gateway is still there while the session is renewed.
    Session::renew();
    Stage::reset();
}

double Player::cityFrame() {
    Scenes::showCity();
    std::vector<double> seconds;
    while (seconds.size() < CITY_FRAMES) {
        // Clearing before each frame keeps popups that come up meanwhile out of the figure.
        Popups::instance().clear();
        Stage::redraw();
        seconds.push_back(meter_.frame());
    }
    std::ranges::sort(seconds);
    // The median, entry 60 of 120 in rising order, which a few slow frames can't shift.
    return seconds[CITY_FRAMES / 2];
}

std::vector<double> Player::fight(int seed) {
    gateway_.command("battle ladder energy=100 seed=" + std::to_string(seed));
    ask(PveBattleAction::refreshBattle(), "").apply([](auto& reply) { openBattle(&reply); });
    until([] { return battle() && battle()->ui().passBtn->touchable(); });
    if (battle()->my().heroes().icons().size() + battle()->anti().heroes().icons().size() != 10)
        throw std::runtime_error("The battle isn't one of five against five.");

    // Created after the battle has opened, so that files read for its loading aren't listed.
    FileWatch files;
    std::vector<double> seconds;
    battle()->myAuto(true);
    // A frame's time is stored in the pass after it was measured. The list therefore starts with a
    // 0, and the frame that brings up the result window is left out.
    for (double frame = 0; !openedWindow<BattleResultWin>(); frame = meter_.frame()) {
        if (seconds.size() > PATIENCE) throw std::runtime_error("The battle doesn't end.");
        // A served frame keeps its place in the list as 0, so indices still match frames.
        seconds.push_back(std::exchange(served_, false) ? 0 : frame);
        // Neither this maximum nor `filesOpened` is reset, so both cover all fights of this
        // player.
        mostDrawCalls = std::max(mostDrawCalls, Stage::get().drawCalls());
    }
    for (const auto& name : files.opened()) filesOpened.push_back(name);
    battle()->myAuto(false);
    return seconds;
}

void Player::until(const std::function<bool()>& holds) {
    // The condition is tested before each frame: if it holds already, no frame passes.
    for (int frames = 0; !holds(); meter_.frame())
        if (++frames > PATIENCE) throw std::runtime_error("The game doesn't get on.");
}

} // namespace zizod::bench
