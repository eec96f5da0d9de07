#pragma once

#include "controls/callout.h"
#include "messages/pet.h"

namespace zizod {

/// The bubbles that explain a skill beside its icon.
struct TipsPanelUtil {
    /// The hero's active skill, or its passive one. Without `isOpen` a mark says that it is still locked.
    static Ref<Callout> showHeroIntrinsSkillTips(const PetDto& hero, Ref<DisplayObject> origin, bool isActive = true,
                                                 bool isOpen = true);
};

} // namespace zizod
