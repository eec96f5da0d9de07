#pragma once

#include "controls/kept_list.h"
#include "display/countdown.h"
#include "features/activities/hub/hub_panel.h"
#include "views/ui100991.h"

namespace zizod {

/// The packs that a player of their VIP level may buy once a week.
class VipWeekWin : public ListPanel<UI100991_L_VipWeekWin> {
public:
    VipWeekWin();

private:
    void fill();

    KeptList<PartyRewardDto, UI100991_L_VipWeekItem> packs_;
    Countdown countdown_;
};

} // namespace zizod
