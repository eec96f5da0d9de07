#pragma once

#include "features/battle/scene/battle_sf.h"
#include "features/battle/scene/effects.h"
#include "features/battle/scene/skill_buffs.h"
#include "ui/icons/pack_icon_panel.h"

namespace zizod {

/// A fighting hero: its icon, its buffs, and the glow of its active skill. It is one touch target, and stands with its
/// middle at its position.
class BattlePetIconPanel : public PackIconPanel {
public:
    static constexpr double SCALE = 0.78;

    BattlePetIconPanel(Who side, Ref<BattleMemberUnitDto> hero);

    Who target() const { return side_; }
    Ref<BattleMemberUnitDto> hero() const { return hero_; }
    /// Its size at rest.
    double uiWidth() const { return ownBounds().width * SCALE; }
    double uiHeight() const { return ownBounds().height * SCALE; }

    const SkillBuffs& skillBuffs() const { return buffs_; }
    void skillBuffs(SkillBuffs buffs);

    /// Its active skill is ready.
    bool validActiveSkill() const { return ready_; }
    void validActiveSkill(bool ready);
    /// Its side may use active skills in this round.
    bool canActiveSkill() const { return allowed_; }
    void canActiveSkill(bool allowed);

    HandleStyle handleEffectId() const { return style_; }
    void handleEffectId(HandleStyle style);

private:
    Who side_;
    Ref<BattleMemberUnitDto> hero_;
    SkillBuffs buffs_;
    Ref<Container> base_ = make<Container>(), top_ = make<Container>();
    Ref<EffectSlot> status_ = make<EffectSlot>(), styleMark_ = make<EffectSlot>();
    HandleStyle style_ = HandleStyle::none;
    bool ready_ = false, allowed_ = true;
};

} // namespace zizod
