/*
 * Builds the tips for skills and achievements. Each show function makes a layout, fills its texts
 * and hands it to Callout::show with the object it belongs to. Heroes in a battle are first turned
 * into a PetDto by skillsOf(), so that one function serves both kinds. markNumbers() colours the
 * figures in a skill's description.
 */
#include "features/common/tips_panel_util.h"

#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "shell/records/passive_dto_vo.h"
#include "shell/sound_manager.h"
#include "views/ui101.h"

namespace zizod {

Ref<Callout> TipsPanelUtil::showSkillTips(const PetSkillDto& skill, Ref<DisplayObject> origin) {
    const auto tip = make<UI101_L_SkillTipPanel>();
    tip->skillTypeTxt->text(PetUtil::getModelNames(skill.skillTypes));
    // Without a row only the hand types are shown, and the name and description keep what the
    // layout holds.
    if (const auto& row = skill.skill) {
        tip->nameTxt->text(row->name + "Lv." + std::to_string(row->grade));
        tip->desTxt->isHtmlText(true);
        tip->desTxt->text(markNumbers(row->desc));
    }
    return Callout::show(tip, origin);
}

Ref<Callout> TipsPanelUtil::showExperienceTips(const ExperienceDto& achievement, Ref<DisplayObject> origin) {
    SoundManager::addEffectMusic(SoundStaticFinal::BTN_CLICK);
    const auto tip = make<UI101_L_Common_TipsPanel>();
    tip->lbl_des->isHtmlText(true);
    tip->lbl_des->autoSize(UITextField::down);
    tip->lbl_des->text(achievement.name + "\n" + achievement.desc);
    // The label's top offset is repeated below it: a text 60 high at y 15 gives a background of
    // 90.
    tip->bg->height(tip->lbl_des->height() + 2 * tip->lbl_des->y());
    return Callout::show(tip, origin);
}

Ref<Callout> TipsPanelUtil::showHeroIntrinsicSkillTips(const PetDto& hero, Ref<DisplayObject> origin, bool isActive,
                                                       bool isOpen) {
    const auto tip = make<UI101_L_IntrinsicSkillTipPanel>();
    // The part named isOpen is seen when the skill is not open.
    tip->isOpen->visible(!isOpen);
    if (isActive) {
        tip->skillTypeTxt->text(gettext("主动技能"));
        tip->conditionTxt->text(std::to_string(hero.activeSkillPower) + gettext("能量"));
        tip->nameTxt->text(hero.activeSkill ? hero.activeSkill->name : "");
        tip->desTxt->text(hero.activeSkill ? hero.activeSkill->desc : "");
    } else {
        // The passive row may be missing, which leaves the name empty. The description comes from
        // the hero, so it is shown all the same.
        const auto passive = PassiveDtoVo::getPassiveDtoById(hero.passiveSkillType);
        tip->skillTypeTxt->text(gettext("被动技能"));
        tip->conditionTxt->text(PetUtil::getPassiveSkillCondition(hero));
        tip->nameTxt->text(passive ? passive->name : "");
        tip->desTxt->text(hero.passiveSkillDesc);
    }
    return Callout::show(tip, origin);
}

Ref<Callout> TipsPanelUtil::showHeroIntrinsicSkillTipsByBattle(const BattleMemberUnitDto& unit,
                                                               Ref<DisplayObject> origin, bool isActive, bool isOpen) {
    // The temporary hero lives until this call returns, which is enough because the tip copies his
    // texts into its fields at once.
    return showHeroIntrinsicSkillTips(*skillsOf(unit), std::move(origin), isActive, isOpen);
}

Ref<PetDto> TipsPanelUtil::skillsOf(const BattleMemberUnitDto& unit) {
    // Only the fields about skills and the quality are filled; the rest keep their defaults, so
    // the result does not stand for a whole hero.
    const auto hero = make<PetDto>();
    hero->activeSkillPower = unit.activeSkillPower;
    hero->activeSkill = unit.activeSkill;
    hero->passiveSkillDesc = unit.passiveSkillDesc;
    hero->passiveSkillType = unit.passiveSkillType;
    hero->passiveSkillUnlockQuality = unit.passiveSkillUnlockQuality;
    hero->quality = make<PetQualityDto>();
    hero->quality->quality = unit.quality;
    return hero;
}

// Walks the text from left to right and copies either one plain byte or one coloured run at a
// time. "+20" turns green and "15%" orange, while a bare "30" stays plain. Multibyte characters
// pass through whole, because their bytes are never a plus, a digit or a percent sign.
std::string TipsPanelUtil::markNumbers(const std::string& description) {
    std::string marked;
    for (size_t at = 0; at < description.size();) {
        const bool plus = description[at] == '+';
        // Skips the plus, if there is one, and then the digits. A text that ends in digits gives
        // npos, which becomes the size.
        const size_t afterDigits = std::min(description.find_first_not_of("0123456789", at + plus), description.size());
        // At the size this reads the terminating null character, so digits at the very end are no
        // percentage.
        const bool percent = description[afterDigits] == '%';
        // The digits of "+15%" belong to the percentage, and the plus stays plain.
        const bool plain = plus == percent && !(plus && afterDigits == at + 1);
        // A run without a plus takes in its percent sign, one with a plus stops after the digits.
        // For "+15%" the plus is copied alone, and the next round finds "15%". The end lies beyond
        // `at` in each case, so the loop moves on.
        const size_t end = plain ? at + 1 : afterDigits + !plus;
        const std::string run = description.substr(at, end - at);
        marked += plain ? run : "<font color='" + std::string(plus ? "#00ff00" : "#FF9320") + "'>" + run + "</font>";
        at = end;
    }
    return marked;
}

} // namespace zizod
