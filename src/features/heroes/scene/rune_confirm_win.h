#pragma once

#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui10081.h"

namespace zizod {

/// A rune with its numbers. With a hero, its button puts the rune into that slot of his; without one it only closes.
class RuneConfirmWin : public Window<UI10081_L_hero_RuneConfirmWin> {
public:
    explicit RuneConfirmWin(Ref<PackRuneDto> rune, Ref<PetDto> hero = {}, int slot = -1)
        : Window({.closeOutside = true, .back = Back::yes}), rune_(std::move(rune)), hero_(std::move(hero)),
          slot_(slot) {}

    Ref<UI10081_L_hero_RuneConfirmWin> ui() const { return view; }
    /// Once the window is shown: lets its button do something else before it closes, perhaps under another label.
    void setOkClickFactory(std::function<void()> action, const std::string& label = "");

private:
    void build() override;
    void offerToWear();
    void wear();
    void confirm();

    std::function<void()> okClick_;
    Ref<PackRuneDto> rune_;
    Ref<PetDto> hero_;
    int slot_;
};

} // namespace zizod
