/*
 * Makes skill icons for heroes and hand types, with taps that open the matching tip. The battle
 * variant turns its unit into a hero record and then takes the same path as any other hero.
 */
#include "features/common/skill_icon.h"

#include "controls/tap.h"
#include "features/common/tips_panel_util.h"
#include "shell/records/passive_dto_vo.h"

namespace zizod {

Ref<PackIconPanel> getHeroIntrinsicSkillIcon(Ref<PetDto> hero, bool isActive, bool touchTips) {
    const auto icon = make<PackIconPanel>();
    // The active skill is a record on the hero himself, while the passive one is looked up by its
    // type.
    if (isActive)
        icon->setDataWithLink(hero->activeSkill);
    else
        icon->setDataWithLink(PassiveDtoVo::getPassiveDtoById(hero->passiveSkillType));
    icon->control()->hideNum();
    // A tip that is still open closes by itself, since the tap lies outside it.
    if (touchTips)
        tap(icon, [hero, isActive](DisplayObject& origin) {
            // The captured reference keeps the hero alive for later taps. That matters for a
            // battle unit, whose record is made just for this icon.
            TipsPanelUtil::showHeroIntrinsicSkillTips(*hero, &origin, isActive);
        });
    return icon;
}

Ref<PackIconPanel> getHeroIntrinsicSkillIconByBattle(const BattleMemberUnitDto& unit, bool isActive, bool touchTips) {
    return getHeroIntrinsicSkillIcon(TipsPanelUtil::skillsOf(unit), isActive, touchTips);
}

Ref<PackIconPanel> getHandSkillIcon(Ref<PetSkillDto> skill) {
    const auto icon = make<PackIconPanel>();
    icon->setDataWithLink(skill);
    tap(icon, [skill](DisplayObject& origin) { TipsPanelUtil::showSkillTips(*skill, &origin); });
    return icon;
}

} // namespace zizod
