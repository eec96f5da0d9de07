#pragma once

#include "controls/kept_list.h"
#include "features/growth/affection/beforehand_icon.h"
#include "ui/window.h"
#include "views/ui1012.h"

namespace zizod {

/// All heroes of the game with the initiative that the player's own add up to. A tap leads to a hero's affection.
class BeforehandScene : public Window<UI1012_L_win_BeforehandMain> {
public:
    BeforehandScene() : Window({.back = Back::node}) {}

    /// The heroes in the order in which this screen and the affection scene go through them: the main team first.
    static std::vector<Ref<PetbookVO>> heroesInOrder();

private:
    void build() override;
    void openHero(const PetbookVO& entry);

    KeptList<PetbookVO, BeforehandIcon> heroes_;
};

} // namespace zizod
