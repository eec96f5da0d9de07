#include "features/battle/scene/skill_buffs.h"

#include "controls/display_group.h"
#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/effects.h"
#include "shell/layers.h"

namespace zizod {
namespace {

/// Sets the mark's sign, if it has one, onto the next place of its line.
void lineUpSign(const Ref<DisplayObject>& mark, const SkillDto& skill, SignLines& lines) {
    const auto parts = as<Container>(mark);
    const auto sign = parts ? as<DisplayGroup>(parts->find("sign")) : nullptr;
    if (!sign) return;
    const bool harms = skill.buffType == SkillDto::BuffType_Debuff;
    sign->select(harms);
    auto& [place, step] = lines[harms];
    sign->place(design(place.x), design(place.y));
    place = {place.x + step.x, place.y + step.y};
}

} // namespace

/// A mark that is still wanted goes on as it is: a round tells of the same buffs many times.
void showBuffMarks(const Ref<Container>& holder, const char* family, const SkillBuffs& buffs, bool bansToo,
                   const SignLines& lines) {
    SignLines free = lines;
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
        } else {
            continue;
        }
        lineUpSign(holder->children().back(), *skill, free);
    }
    for (const auto& mark : former) mark->dispose();
}

} // namespace zizod
