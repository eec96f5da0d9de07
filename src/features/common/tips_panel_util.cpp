#include "features/common/tips_panel_util.h"

#include "shell/gettext.h"
#include "shell/records/passive_dto_vo.h"
#include "views/ui101.h"

namespace zizod {

Ref<Callout> TipsPanelUtil::showHeroIntrinsSkillTips(const PetDto& hero, Ref<DisplayObject> origin, bool isActive,
                                                     bool isOpen) {
    const auto tip = make<UI101_L_IntrinsicSkillTipPanel>();
    tip->isOpen->visible(!isOpen);
    if (isActive) {
        tip->skillTypeTxt->text(gettext("主动技能"));
        tip->conditionTxt->text(std::to_string(hero.activeSkillPower) + gettext("能量"));
        tip->nameTxt->text(hero.activeSkill ? hero.activeSkill->name : "");
        tip->desTxt->text(hero.activeSkill ? hero.activeSkill->desc : "");
    } else {
        const auto passive = PassiveDtoVo::getPassiveDtoByid(hero.passiveSkillType);
        tip->skillTypeTxt->text(gettext("被动技能"));
        tip->conditionTxt->text(gettext("永久生效"));
        tip->nameTxt->text(passive ? passive->name : "");
        tip->desTxt->text(hero.passiveSkillDesc);
    }
    return Callout::show(tip, origin);
}

} // namespace zizod
