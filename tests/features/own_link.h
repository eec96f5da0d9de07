#pragma once

#include "features/online.h"

namespace zizod {

/// Logs in anew as the game does, whose link tells of a loss and connects again; the fixture's doesn't. The first
/// scene opens then. End the test with `ConnectorClient::disconnect()`.
void takeTheGamesOwnLink(Online& game);

} // namespace zizod
