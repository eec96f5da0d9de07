#pragma once

#include "features/heroes/scene/growth_effects.h"
#include "features/heroes/scene/rune_is_use_control.h"

namespace zizod {

/// The six slots beside the hero's figure, with the buttons that fill them all and that turn them into a quality step.
class RunePanel {
public:
    using View = UI10081_V_heroInfoPanel_autoButtomMC_skillPanel;

    RunePanel(Ref<View> view, GrowthEffects& effects);

    /// The hero has a record of his quality.
    void show(Ref<PetDto> hero);
    /// Ends the lights that still play over the slots.
    void clearEffects();

    const std::vector<RuneIsUseControl>& slots() const { return slots_; }

private:
    void openSlot(int index) const;
    void showWearing(const PetDto& dressed);
    void advance();
    void flyRunes(const PetDto& before);

    Ref<View> view_;
    GrowthEffects& effects_;
    std::vector<RuneIsUseControl> slots_;
    Ref<Container> lights_;
    Ref<PetDto> hero_;
};

} // namespace zizod
