#include "features/online.h"

#include "features/agreement.h"
#include "game/link/player_pushes.h"
#include "practice/account.h"

namespace zizod {

void Online::expectAgreement() {
    constexpr size_t MOST_LINES = 15;
    server.settle();
    auto lines = disagreementsWith(*server.gateway.account(entered));
    if (lines.empty()) return;
    if (lines.size() > MOST_LINES) lines.resize(MOST_LINES);
    ADD_FAILURE() << "The holders disagree with the gateway:\n" << join(lines, "\n");
}

void Online::TearDown() {
    if (HasFailure() || makesBelieve_ || entered.empty() || !PlayerInfo::playerDto()) return;
    if (!ConnectorManager::isConnected()) return;
    // A test may end in the middle of a show that keeps the gains for its end.
    WealthNotifyProcessor::showNotify();
    SCOPED_TRACE("A test that makes up the player's data on purpose calls makeBelieve().");
    expectAgreement();
}

} // namespace zizod
