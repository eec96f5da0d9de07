/*
 * Points the game's start parameters, selected server and login at the fixture's gateway, and
 * connects only when all are set.
 */
#include "features/own_link.h"

#include "game/link/connector_client.h"
#include "shell/params.h"
#include "shell/servers.h"

namespace zizod {

void takeTheGamesOwnLink(Online& game) {
    const ConnectorConfig link = game.server.config();
    StartParameters parameters = Params::params();
    parameters.encodeKey = link.publicKey;
    Params::setup(parameters);
    Servers::selectedServer =
        ServerVO{.id = "1", .host = link.host, .port = link.port, .serviceId = std::to_string(link.serviceId)};
    // Holds the name given to the last enter(), so that must come first.
    PlayerInfo::loginVO().accountId = game.entered;
    ConnectorClient::connect();
}

} // namespace zizod
