#include "features/battle/scene/skill_buffs.h"

#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/effects.h"

namespace zizod {

void showBuffMarks(const Ref<Container>& holder, const char* family, const SkillBuffs& buffs, bool bansToo) {
    holder->removeAll(true);
    for (const auto& [buff, skill] : buffs)
        if (skill->showBuff || (bansToo && buff->ban)) addEffect(holder, BattleSF::numbered(family, skill->resId));
}

} // namespace zizod
