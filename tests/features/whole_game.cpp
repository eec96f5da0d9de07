/*
 * Sets up the game with its features and a login that succeeds, then answers what stands between
 * the player and the city. `signIn` stores the account that `sayYes` uses for a repeated login and
 * for the new role's name.
 */
#include "features/whole_game.h"

#include "channel/create_role_win.h"
#include "features/city/ad_win.h"
#include "features/features.h"
#include "game/main.h"
#include "shell/records/game_info.h"

namespace zizod {
namespace {

bool tapIfInReach(const char* path) {
    const auto object = search::first(path);
    if (!object || !search::spotOn(object)) return false;
    ScreenFixture::tapOn(path);
    return true;
}

} // namespace

WholeGame::WholeGame(practice::Options options) : RoadFixture(std::move(options)) {
    installFeatures();
    verdict->success = true;
    verdict->access_token = CheckedKit::TOKEN;
    gateway.reply(VERIFY, verdict);
}

WholeGame::~WholeGame() {
    // Hooks and game info are global and would otherwise reach the next test.
    FeatureHooks::get() = hooksBefore;
    GameInfo::instance() = {};
}

void WholeGame::signIn(const std::string& name) {
    account = name;
    messages.clear();
    // `sayYes` signs in again while this is above 0, so it would never get further.
    restarts = 0;
    handOver<CheckedKit>(name);
}

bool WholeGame::sayYes() {
    if (restarts > 0 || !alerts().empty()) return signIn(account), true;
    // True for the launcher although nothing is touched: the caller has to wait.
    if (Main::launcherShown() || tapIfInReach("jumpBtn")) return true;
    if (openAlerts() > 0) return tapIfInReach("~确定");
    if (const auto adverts = openedWindow<AdWin>()) return adverts->close(), true;
    if (!openedWindow<CreateRoleWin>() || !search::first("nickName")) return false;
    as<TextInput>(search::first("nickName"))->text(account);
    return tapIfInReach("confirmBtn");
}

} // namespace zizod
