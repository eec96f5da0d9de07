#pragma once

#include "controls/kept_list.h"
#include "features/activities/hub/hub_panel.h"
#include "views/ui100991.h"

namespace zizod {

/// The panel of an activity that the server defines: a row for each tier, with its goal, its rewards and one button.
class TotalPayWin : public ListPanel<UI100991_L_TotalPayWin> {
public:
    TotalPayWin(int logicId, Ref<PartyDto> activity);

private:
    void showTiers();
    void fillRow(UI100991_L_TotalPayItem& row, Ref<PartyRewardDto> tier);
    void claim(Ref<PartyRewardDto> tier);

    int logicId_;
    Ref<PartyDto> activity_;
    KeptList<PartyRewardDto, UI100991_L_TotalPayItem> tiers_;
};

} // namespace zizod
