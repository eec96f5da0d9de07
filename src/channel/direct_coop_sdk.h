#pragma once

#include "channel/corvane_coop_sdk.h"
#include "channel/role_name_config.h"

namespace zizod {

/// The house kit for `--account`: an account without a role gets one at once, under a random name.
class DirectCoopSdk : public CorvaneCoopSdk {
protected:
    void createRoleView() override;

private:
    void createRole(const RoleNameVO& names, int triesLeft);
};

} // namespace zizod
