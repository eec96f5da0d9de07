#pragma once

#include "channel/game_coop_sdk.h"

namespace zizod {

/// The house kit. It takes the account that the player has typed on trust, and sells nothing.
class CorvaneCoopSdk : public GameCoopSdk {
public:
    void openCustomerService(int pageType = 0) override { openServicePage(pageType); }

    /// The launcher writes it when it hands over.
    std::string accountId;

protected:
    std::string getAccountId() override { return accountId; }
};

} // namespace zizod
