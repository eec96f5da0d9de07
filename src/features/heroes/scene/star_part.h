#pragma once

#include "features/common/exp_bar_control.h"
#include "features/heroes/scene/growth_effects.h"

namespace zizod {

/// The fragments that the hero's next star needs, the ways to more of them, and the button that gives him the star.
class StarPart {
public:
    using View = UI10081_V_heroInfoPanel_autoButtomMC_infoPanel2;

    StarPart(Ref<View> view, GrowthEffects& effects);

    void show(Ref<PetDto> hero);

private:
    void upgrade();

    Ref<View> view_;
    GrowthEffects& effects_;
    Ref<ExpBarControl> bar_;
    Ref<PetDto> hero_;
};

} // namespace zizod
