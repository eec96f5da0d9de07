/*
 * A popup over one hero, with buttons for one and ten exchanges and a bar that counts towards his
 * next star.
 */
#pragma once

#include "features/common/exp_bar_control.h"
#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui10081.h"

namespace zizod {

/// Turns universal fragments into those of one hero.
class ExchangeFraWin : public Window<UI10081_L_hero_ExchangeFraWin> {
public:
    explicit ExchangeFraWin(Ref<PetDto> hero) : Window({.closeOutside = true}), hero_(std::move(hero)) {}

private:
    void build() override;
    void fill();
    void exchange(int times, const char* loadingText);

    Ref<PetDto> hero_;
    // Made in build(), so fill() can't run before that.
    Ref<ExpBarControl> bar_;
};

} // namespace zizod
