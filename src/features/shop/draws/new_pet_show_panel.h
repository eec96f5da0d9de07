#pragma once

#include "messages/pet.h"
#include "ui/window.h"
#include "views/ui101.h"

namespace zizod {

/// The reveal of a hero. A new one comes out of a spinning card, in the light of its class, with its name and stars;
/// one that the player has already comes at once, nameless, and turns into fragments. A touch closes it, but while the
/// card still spins it only makes that burst.
class NewPetShowPanel : public Window<UI101_L_NewPetShowPanel> {
public:
    static constexpr int maxStarLevel = 5;
    static constexpr int LIGHTS_LAYOUT = 10392;

    NewPetShowPanel(Ref<PetDto> hero, bool isNew = true);

private:
    void build() override;
    void touched();
    void burst();
    void showFigure();
    void showNameAndStars();
    void showFragments();
    /// The template of that kind of light in the colours of the hero's class.
    std::string light(const char* kind) const;

    const Ref<PetDto> hero_;
    const bool isNew_;
    bool heroShown_ = false;
};

/// The fragments that a hero turns into for a player who has it already; empty when the server names none.
Ref<ZizodPackItemDto> fragmentsOf(const PetDto& hero);

} // namespace zizod
