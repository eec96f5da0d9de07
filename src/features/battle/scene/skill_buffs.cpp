#include "features/battle/scene/skill_buffs.h"

#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/effects.h"

namespace zizod {

/// A mark that is still wanted goes on as it is: a round tells of the same buffs many times.
void showBuffMarks(const Ref<Container>& holder, const char* family, const SkillBuffs& buffs, bool bansToo) {
    std::vector<Ref<DisplayObject>> former = holder->children();
    for (const auto& [buff, skill] : buffs) {
        if (!skill->showBuff && !(bansToo && buff->ban)) continue;
        const std::string name = BattleSF::numbered(family, skill->resId);
        const auto kept = std::ranges::find_if(former, [&](const auto& mark) { return mark->name() == name; });
        if (kept != former.end()) {
            holder->add(*kept);
            former.erase(kept);
        } else if (const auto mark = addEffect(holder, name)) {
            mark->name(name);
        }
    }
    for (const auto& mark : former) mark->dispose();
}

} // namespace zizod
