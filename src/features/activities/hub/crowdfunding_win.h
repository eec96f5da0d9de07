#pragma once

#include "features/activities/hub/hub_panel.h"
#include "views/ui100991.h"

namespace zizod {

/// The server-opening fund. One page pays a buyer back by his level, the other gives to all by the number of buyers.
class CrowdfundingWin : public HubPanel {
public:
    CrowdfundingWin();

    /// Shows that page; nothing for one that isn't there.
    void open(int index);
    void fit(double height) override;

private:
    void showPage();

    Ref<UI100991_L_CrowdfundingTagwWin> tabs_ = make<UI100991_L_CrowdfundingTagwWin>();
    Ref<HubPanel> page_;
    double height_ = Layers::screenHeight();
};

} // namespace zizod
