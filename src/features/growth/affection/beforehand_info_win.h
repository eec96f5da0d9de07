#pragma once

#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// What a hero's affection adds to his numbers, and what the next step will add.
class BeforehandInfoWin : public Window<UI101_L_win_BeforhandInfoWin> {
public:
    explicit BeforehandInfoWin(Ref<PetDto> hero) : Window({.closeOutside = true}), hero_(std::move(hero)) {}

private:
    void build() override;

    Ref<PetDto> hero_;
};

} // namespace zizod
