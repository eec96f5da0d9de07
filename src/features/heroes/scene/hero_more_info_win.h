#pragma once

#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui10081.h"

namespace zizod {

/// All numbers of a hero, as they are when it opens.
class HeroMoreInfoWin : public Window<UI10081_L_win_HeroMoreInfoWin> {
public:
    explicit HeroMoreInfoWin(Ref<PetDto> hero) : Window({.closeOutside = true}), hero_(std::move(hero)) {}

private:
    void build() override;

    Ref<PetDto> hero_;
};

} // namespace zizod
