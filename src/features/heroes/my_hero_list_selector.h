#pragma once

#include "controls/kept_list.h"
#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// The player's heroes with their numbers, those of the default team first, to pick one.
class MyHeroListSelector : public Window<UI101_L_selector_SelectHerosList> {
public:
    explicit MyHeroListSelector(Callback<Ref<PetDto>> picked)
        : Window({.closeOutside = true}), picked_(std::move(picked)) {}

private:
    void build() override;
    void pick();

    Callback<Ref<PetDto>> picked_;
    KeptList<PetDto, UI101_L_selector_HeroItem> heroes_;
};

} // namespace zizod
