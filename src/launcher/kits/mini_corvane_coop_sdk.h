#pragma once

#include "launcher/kits/mini_coop_sdk.h"

namespace zizod::launcher {

/// The house's own sign-in: the player types an account name, and the server decides what to make of it.
class MiniCorvaneCoopSdk : public MiniCoopSdk {
public:
    void init(const std::map<std::string, std::string>&) override { dispatchEventWith(SDK_INIT_SUCCESS_EVENT); }
    void sdkLogin() override { openForm(false); }
    /// There is no user centre, so its button is the way to another account. A touch beside the form leads back.
    void userCenter() override { openForm(true); }
    void greetWith(const std::string& words) override { greeting_ = words; }
    void gameLogin() override;

private:
    void openForm(bool canLeave);

    std::string accountId_, greeting_;
};

} // namespace zizod::launcher
