/*
 * Surrounds a hero's icon with its buff marks, skill glow and handling mark. The glow depends on
 * two flags, `ready_` and `allowed_`; both setters end in `validActiveSkill`, so they may change
 * in either order.
 */
#include "features/battle/scene/battle_pet_icon_panel.h"

namespace zizod {
namespace {

/// Along the lower edge, where neither the badge nor the rank stands: from the left, and from the right.
constexpr SignLines signsOnIcon{{{{-42, 46}, {34, 0}}, {{42, 46}, {-34, 0}}}};

} // namespace

BattlePetIconPanel::BattlePetIconPanel(Who side, Ref<BattleMemberUnitDto> hero) : side_(side), hero_(std::move(hero)) {
    touchGroup(true);
    setDataWithLink(hero_);
    alignPivot();
    scale(SCALE);
    // At index 0 the base marks lie behind the icon; the holders added next lie in front.
    addAt(base_, 0);
    add(top_);
    add(status_);
    add(styleMark_);
    styleMark_->place(pivotX(), pivotY());
    for (const auto& holder : {base_, top_, Ref<Container>(status_)}) {
        holder->touchable(false);
        holder->place(pivotX(), pivotY());
        // Undoes the panel's own scale: 0.78 times 1 / 0.78 is 1, so these effects keep their full
        // size. `styleMark_` isn't in the list and shrinks with the icon.
        holder->scale(1 / SCALE);
    }
}

void BattlePetIconPanel::skillBuffs(SkillBuffs buffs) {
    buffs_ = std::move(buffs);
    showBuffMarks(top_, BattleSF::PET_STATUS_TOP, buffs_, false, signsOnIcon);
    showBuffMarks(base_, BattleSF::PET_STATUS_BASE, buffs_, false);
}

// Ready and allowed plays the appearing effect and then its loop; ready but not allowed gets the
// `Invalid` loop; a skill that isn't ready gets no glow.
void BattlePetIconPanel::validActiveSkill(bool ready) {
    ready_ = ready;
    if (ready && allowed_)
        status_->loopAfter("Battle.ValidActiveSkillAppearEffect", "Battle.ValidActiveSkillContinueEffect");
    else
        status_->loop(ready ? "Battle.InvalidActiveSkillContinueEffect" : "");
}

void BattlePetIconPanel::canActiveSkill(bool allowed) {
    allowed_ = allowed;
    validActiveSkill(ready_);
}

void BattlePetIconPanel::handleEffectId(HandleStyle style) {
    style_ = style;
    styleMark_->loop(style == HandleStyle::none ? "" : BattleSF::numbered(BattleSF::PET_HANDLESTYLE, int(style)));
}

} // namespace zizod
