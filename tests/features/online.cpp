#include "features/online.h"

#include "features/agreement.h"
#include "game/link/player_pushes.h"

namespace zizod {

void Online::expectAgreement() { zizod::expectAgreement(server, entered); }

void Online::TearDown() {
    if (HasFailure() || makesBelieve_ || entered.empty() || !PlayerInfo::playerDto()) return;
    if (!ConnectorManager::isConnected()) return;
    // A test may end in the middle of a show that keeps the gains for its end.
    WealthNotifyProcessor::showNotify();
    SCOPED_TRACE("A test that makes up the player's data on purpose calls makeBelieve().");
    expectAgreement();
}

} // namespace zizod
