#pragma once

#include "features/common/exp_bar_control.h"
#include "rules/fate_weapon.h"
#include "views/ui1011.h"

namespace zizod {

/// The numbers of a fate weapon as bars up to their caps, each with what keeping the last result would change.
/// Those that the weapon lacks are left out, and what finds no room is not shown.
class FateBars : public Disposable {
public:
    explicit FateBars(Ref<UI1011_V_infoPanel> panel);

    void show(const FateWeaponDto& weapon);
    /// Lets each bar flash that stands for a number which has risen or fallen since.
    void playChange(const FateWeaponDto& before, const FateWeaponDto& now);
    /// Lets all flash, as after a higher rank.
    void playRise();

private:
    struct Bar {
        Ref<UISprite> place;
        Ref<ExpBarControl> control;
        int id = -1; ///< In `FATE_NUMBERS`; -1 while the place is empty.
    };

    static void fill(Bar& bar, const FateWeaponDto& weapon);
    void onDispose() override;

    std::vector<Bar> bars_;
};

} // namespace zizod
