/*
 * Lists a hero's skills and raises them, one by one or all at once. `build` fills the two
 * intrinsic skills, adds a row for each other skill and stretches the window to fit. Both kinds of
 * raise pass `mayRaise` and then `send`, whose reply updates the roster, then this window's hero
 * and rows, and finally posts an event for others. The rows are reused, so each can compare its
 * old grade with the new one.
 */
#include "features/heroes/scene/skill_up_win.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/common/skill_icon.h"
#include "features/common/tips_panel_util.h"
#include "features/heroes/scene/hero_replies.h"
#include "game/data/hero_events.h"
#include "game/data/pet_util.h"
#include "game/price.h"
#include "rules/hero_growth.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/passive_dto_vo.h"
#include "shell/records/player_info.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/icon.h"
#include "ui/notice.h"

#include <cmath>

namespace zizod {
namespace {

constexpr double ROW_GAP = 20;
constexpr int ROWS_IN_LAYOUT = 4;

std::vector<Ref<PetSkillDto>> skillsOf(const PetDto& hero) {
    std::vector<Ref<PetSkillDto>> skills;
    // Entries without a skill record are left out, so the rows may read `skill` without a test.
    for (const auto& own : present(hero.skills))
        if (own->skill) skills.push_back(own);
    return skills;
}

} // namespace

void SkillUpItem::update(Ref<PetSkillDto> skill) {
    // Compared before `skill_` is replaced. On the first fill there is no old skill, so opening
    // the window plays no effect.
    const bool risen = skill_ && skill->skill->grade > skill_->skill->grade;
    skill_ = std::move(skill);
    nameTxt->text(skill_->skill->name);
    lvTxt->text(gettext("lv.") + std::to_string(skill_->skill->grade));
    needMoneyTxt->text(skill_->needMoney);
    conditionTxt->text(PetUtil::getModelNames(skill_->skillTypes));
    tap(showIcon(iconPos, skill_->skill, {.number = false}),
        [this](auto& icon) { TipsPanelUtil::showSkillTips(*skill_, &icon); });
    if (risen) playOnce(UI10081::hero_SkillUpEff, this, {iconPos->x(), iconPos->y()});
}

void SkillUpWin::build() {
    showIntrinsicSkills();
    showSkills();
    fitToRows();
    tap(view->fastBtn, [this] { raiseAll(); });
}

void SkillUpWin::showIntrinsicSkills() {
    const auto& active = view->activeSkill;
    active->iconPos->add(getHeroIntrinsicSkillIcon(hero_));
    active->nameTxt->text(hero_->activeSkill ? hero_->activeSkill->name : "");
    active->lvTxt->text(gettext("主动触发\n消耗{0}能量值", hero_->activeSkillPower));

    const auto& passive = view->passiveSkill;
    const auto kind = PassiveDtoVo::getPassiveDtoById(hero_->passiveSkillType);
    passive->iconPos->add(getHeroIntrinsicSkillIcon(hero_, false));
    passive->nameTxt->text(kind ? kind->name : "");
    passive->lvTxt->isHtmlText(true);
    passive->lvTxt->text(PetUtil::getPassiveSkillCondition(*hero_) + "\n" + hero_->passiveSkillDesc);
}

void SkillUpWin::showSkills() {
    const auto skills = skillsOf(*hero_);
    while (rows_.size() < skills.size()) addRow();
    // Rows belong to positions, not to skills: the rise effect relies on the skills keeping their
    // order between replies.
    for (size_t i = 0; i < skills.size(); ++i) rows_[i]->update(skills[i]);
}

void SkillUpWin::addRow() {
    const auto row = make<SkillUpItem>();
    row->name("skill" + std::to_string(rows_.size()));
    // Placed by the number of rows before it, so the row must be added to `rows_` only afterwards.
    row->y(rows_.size() * (row->height() + ROW_GAP));
    tap(row->upBtn, [this, own = row.get()] {
        // Read at the tap, so the check uses the grade and price of the latest reply.
        const PetSkillDto& skill = *own->data();
        if (mayRaise(skill)) send(PetAction::updateSkill(hero_->uniqueId, skill.skill->id), "技能升级");
    });
    view->point->add(row);
    rows_.push_back(row);
}

void SkillUpWin::fitToRows() {
    if (rows_.empty()) return;
    // The layout has room for four rows. With six rows of height 80 the extra is 2 * (80 + 20) =
    // 200: the background grows by 200, the button moves down by 200 and the window up by 100.
    // Fewer than four rows shrink it in the same way.
    const double more = (std::ssize(rows_) - ROWS_IN_LAYOUT) * (rows_.front()->height() + ROW_GAP);
    view->bg->height(view->bg->height() + more);
    // Added to the present position, so `fitToRows` may run only once per window.
    view->fastBtn->y(view->fastBtn->y() + more);
    view->y(std::round(-more / 2));
}

bool SkillUpWin::mayRaise(const PetSkillDto& skill) const {
    // The grade is tested first, so a skill that may not rise brings the message about grades and
    // not the one about gold.
    if (mayRise(skill, *hero_)) return canPay(gold(skill.needMoney), {.open = true});
    green("技能等级不可以大于英雄等级");
    return false;
}

void SkillUpWin::raiseAll() {
    const int vipLevel = GameInfo::config().VIP_LV_HERO_SKILL_BATCH_UP;
    if (PlayerInfo::vipLevel() < vipLevel) return green("VIP{0}开启", vipLevel);
    // Protects `rows_.front()` below for a hero without skills.
    if (rows_.empty()) return;
    const auto next = nextToRise(*hero_);
    // If no skill is next to rise, the first row's goes through the same test, so that the player
    // can be told why.
    if (mayRaise(next ? *next : *rows_.front()->data()))
        send(PetAction::batchUpdateSkill(hero_->uniqueId), "一键升级技能");
}

void SkillUpWin::send(const Request<UpdateSkillDto>& request, const char* loadingText) {
    // The roster is updated without the hero tips and before the event, so whoever hears
    // `UP_SKILL` finds the new record there.
    ask(request, loadingText)
        .apply([](auto& reply) { takeHero(reply.petDto, reply.backpackChange, false); })
        .apply(scope(),
               [this](auto& reply) {
                   // Later requests and grade checks use this record. A reply without a hero keeps
                   // the old one.
                   if (reply.petDto) hero_ = reply.petDto;
                   showSkills();
                   SoundManager::addEffectMusic(SoundStaticFinal::LEVELUP2);
               })
        .apply([](auto& reply) { post(HeroEvent::UP_SKILL, {.hero = reply.petDto}); });
}

} // namespace zizod
