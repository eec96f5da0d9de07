#pragma once

#include "controls/kept_list.h"
#include "features/common/paging_list.h"
#include "features/common/rune_pet_icon_panel.h"
#include "features/common/touch_slide.h"
#include "features/growth/fate/fate_bars.h"
#include "features/growth/fate/up_level_panel.h"
#include "messages/backpack.h"
#include "ui/animation/skeletal_loader.h"
#include "ui/window.h"

namespace zizod {

/// Where the heroes' fate weapons are fostered. A result waits at the server until it is kept or cancelled; a weapon
/// that has reached all its caps rises to the next rank. It always shows the roster's records.
class DestinedUtensilScene : public Window<UI1011> {
public:
    DestinedUtensilScene() : Window({.back = Back::node}) {}

private:
    void build() override;
    void buildHeroes();
    void wireButtons();
    void fillOptions();

    void refresh();
    void selectedHero(Ref<PetDto> hero);
    void showStep();
    void showHint(bool on);
    /// The panel for the next step in place of the one that is open.
    void switchPanel();
    void showRankPanel(bool on);

    void fosterOnce();
    void fosterTenTimes();
    void foster(int times);
    void cancel();
    void keep();
    void raiseRank();
    void playFostered();
    void playKept(const PetDto& before);

    int option() const { return view->foster->idsToggle->toggleGroup->selectedIndex() + 1; }
    const FateWeaponDto& weapon() const { return *hero_->fateWeapon; }
    /// The weapon is ready for it. The last rank names no price for another.
    bool hasNextRank() const { return weapon().max && !weapon().stuff.empty(); }
    void onDispose() override;

    Ref<PetDto> hero_;
    KeptList<PetDto, DUHeroIcon, std::string> heroes_;
    Ref<SkeletalLoader> figure_;
    Ref<PagingList> pager_;
    Ref<TouchSlide> swipe_;
    Ref<FateBars> bars_;
    Ref<UpLevelPanel> rankPanel_;
};

} // namespace zizod
