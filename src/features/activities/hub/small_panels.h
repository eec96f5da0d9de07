#pragma once

#include "features/activities/hub/hub_panel.h"
#include "views/ui100991.h"

namespace zizod {

/// Where the player types a gift code and redeems it.
struct GiftCodeWin : CardPanel<UI100991_L_GiftCodeWin> {
    GiftCodeWin();
};

/// Leads to the activity instances and to the elite map.
struct ActivityCopyWin : CardPanel<UI100991_L_AcitivityCopyWin> {
    explicit ActivityCopyWin(const PartyDto& activity);
};

/// Tells that top-ups give twice the diamonds, and leads to the shop.
struct ActivityDoublePointWin : CardPanel<UI100991_L_AcivityDoublePointWin> {
    ActivityDoublePointWin();
};

} // namespace zizod
