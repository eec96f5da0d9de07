#pragma once

#include "controls/kept_list.h"
#include "features/common/rune_pet_icon_panel.h"
#include "features/heroes/book/yokes.h"
#include "ui/window.h"

namespace zizod {

/// What ties a hero to others, and its skills, above a strip of all the player's heroes.
class AboutTogetherWin : public Window<UI10081_L_YokesWin> {
public:
    explicit AboutTogetherWin(Ref<PetDto> hero) : hero_(std::move(hero)) {}

private:
    void build() override;
    void select(Ref<PetDto> hero);

    Ref<PetDto> hero_;
    KeptList<PetDto, RunePetIconPanel> strip_;
    KeptList<PetDto, Yokes> pages_;
};

} // namespace zizod
