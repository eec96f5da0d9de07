/*
 * Picks the starting roles from the static role table, and fills the creation request from the
 * sign-in record, the configuration and the selected server.
 */
#include "channel/role_creation.h"

#include "connector/connector_manager.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/servers.h"

namespace zizod {

std::array<Ref<StaticPlayerRole>, 2> startingRoles() {
    std::array<Ref<StaticPlayerRole>, 2> roles;
    int seen = 0;
    for (const auto& [id, role] : GameInfo::instance().staticPlayerRoleDic) {
        if (role->type != StaticPlayerRole::RoleType_INIT) continue;
        // Index 0 takes Gender_Male and index 1 the rest, whatever the order in the table.
        roles[role->gender == StaticPlayerRole::Gender_Male ? 0 : 1] = role;
        if (++seen == 2) break;
    }
    return roles;
}

Request<ZizodPlayerDto> createPlayerRequest(const std::string& nickname, int roleId) {
    // The sign-in and the choice of a server must come first: with none selected, the id of a
    // default ServerVO is sent.
    const LoginVO& login = PlayerInfo::loginVO();
    return LoginAction::createPlayer2(login.accountId, nickname, roleId, ConnectorManager::config().localIp,
                                      Servers::selectedServer.value_or(ServerVO()).id, login.comefrom, login.loginInfo);
}

} // namespace zizod
