#pragma once

#include "features/activities/hub/hub_panel.h"
#include "views/ui100991.h"

namespace zizod {

/// The bonfire: free stamina at meal times, and a store for the meals that were missed.
class PowerRewardWin : public CardPanel<UI100991_L_PowerWin> {
public:
    PowerRewardWin();

private:
    void showMealTime();
    void fill(const BonfireInfoDto& fire);
};

} // namespace zizod
