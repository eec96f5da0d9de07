/*
 * Creates a role without asking the player. `createRoleView` loads the names, then `createRole`
 * sends a random one with the first starting role and calls itself again after a refusal, until
 * its tries are used up. A created player, even one answered late, has the tutorial marked as done
 * and goes on to `loginSuccess`.
 */
#include "channel/direct_coop_sdk.h"

#include "channel/role_creation.h"
#include "connector/actions/newbie_action.h"
#include "connector/connector_manager.h"
#include "game/link/connector_client.h"
#include "game/main.h"
#include "shell/gettext.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"

namespace zizod {
namespace {

/// Whoever takes the short road to the city has no need of lessons.
void skipTutorial(ZizodPlayerDto& player) {
    for (const auto& [group, steps] : GameInfo::instance().staticNewbieStepLib) {
        const std::string number = std::to_string(group);
        // The steps are noted twice, in the local record and at the server. Groups 1 and 2 turn an
        // empty record into "1;2".
        player.newbieStep += (player.newbieStep.empty() ? "" : ";") + number;
        ConnectorManager::request(NewbieAction::saveNewbieStep(number), "", {.quiet = true});
    }
}

} // namespace

void DirectCoopSdk::createRoleView() {
    constexpr int TRIES = 5; // A name may be taken or forbidden.
    loadRoleNames(ConnectorClient::scope(), [this](RoleNameVO names) { createRole(names, TRIES); });
}

void DirectCoopSdk::createRole(const RoleNameVO& names, int triesLeft) {
    const auto role = startingRoles()[0];
    // Each try has its own `failed`. A refusal or a time-out cancels it, so that the general
    // network message doesn't end a login that can still go on.
    const Callback<> failed(ConnectorClient::scope(), [] { Main::giveUp(gettext("网络异常，请重试")); });
    const auto created = [this](ZizodPlayerDto& player) {
        PlayerInfo::loginVO().id = player.id;
        skipTutorial(player);
        loginSuccess(player);
    };
    const auto refused = [=, this](ErrorResponse& error) {
        failed.cancel();
        // Counting from 5, the request goes out five times at most; the refusal that comes with
        // `triesLeft` at 1 gives up.
        triesLeft > 1 ? createRole(names, triesLeft - 1) : Main::giveUp(gettext("登录失败，") + error.message);
    };
    const auto timedOut = [failed] {
        failed.cancel();
        Main::tellDelay();
    };
    ConnectorManager::request(createPlayerRequest(names.randomName(), role ? role->id : 0), "创建用户",
                              {.onSuccess = created,
                               .onError = refused,
                               .onTimeout = timedOut,
                               .quiet = true,
                               .afterFailure = failed,
                               .onLate = created});
}

} // namespace zizod
