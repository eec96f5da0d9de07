#pragma once

#include "controls/kept_list.h"
#include "messages/dovrel.h"
#include "ui/window.h"
#include "views/ui1050.h"

namespace zizod {

/// The web platform's membership: what it brings, and its newcomer, daily and growth gifts.
class ZeltPrivilegeWin : public Window<UI1050_L_win_ZeltPrivilege> {
public:
    ZeltPrivilegeWin() : Window({.closeOutside = true}) {}

private:
    void build() override;
    void showTab();
    Ref<Container> aboutPage();
    Ref<Container> newcomerPage();
    template<class Gift> Ref<Container> listPage(KeptList<Gift, UI1050_L_panel_ZeltPanel>& rows);

    std::vector<Ref<Container>> pages_;
    KeptList<DaliyRewardDto, UI1050_L_panel_ZeltPanel> daily_;
    KeptList<GradeRewardDto, UI1050_L_panel_ZeltPanel> growth_;
};

} // namespace zizod
