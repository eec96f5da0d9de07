#pragma once

#include "ui/animation/skeletal_loader.h"
#include "views/ui1004.h"

namespace zizod {

/// The player at the foot of the city: figure, power, name and level. A tap leads to the player's page.
class RolePanel : public UI1004_L_RolePanel {
public:
    RolePanel();

    /// Shows the player as they are now, and counts up the power that was gained while the city was hidden.
    void fill();

private:
    void updateCapability(int change);

    Ref<SkeletalLoader> figure_ = make<SkeletalLoader>();
    int uncountedPower_ = 0;
};

} // namespace zizod
