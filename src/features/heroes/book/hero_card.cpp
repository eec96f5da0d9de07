/*
 * Fills a hero's card from a book entry, a hero or a battle unit, and calls heroes up. The public
 * constructors all go through the private one, which sets name, portrait, skills and buttons; each
 * then adjusts what differs. Only a book entry sets `entry_`, and that decides whether the big
 * button calls up or closes. A call-up first brings the shared data up to date and then shows the
 * new hero.
 */
#include "features/heroes/book/hero_card.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "controls/zizod_button.h"
#include "features/common/paging_list.h"
#include "features/common/skill_icon.h"
#include "features/common/tips_panel_util.h"
#include "features/items/open_items.h"
#include "features/shop/open_shop.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/hero_events.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/passive_dto_vo.h"
#include "shell/records/rows.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"
#include "ui/icons/hero_icon_controls.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

// Makes a hero out of a battle unit so that both can share showSkills.
Ref<PetDto> asHero(const BattleMemberUnitDto& unit) {
    const auto hero = TipsPanelUtil::skillsOf(unit);
    hero->name = unit.name;
    hero->skills = unit.skills;
    return hero;
}

// Only the first fragment in `scrapUse` counts; a hero without any gives null.
Ref<PackUnitDto> fragmentOf(const PetDto& hero) { return hero.scrapUse.empty() ? nullptr : hero.scrapUse.front(); }

void fillSlot(auto& slot, const Ref<DisplayObject>& icon, const std::string& name, const std::string& trigger) {
    slot.iconPos->add(icon);
    slot.nameTxt->text(name);
    slot.conditionTxt->text(gettext("触发：") + trigger);
}

// A slot past the end of the skills is hidden: with one hand skill, `skill2` shows it and `skill3`
// disappears.
void fillHandSlot(auto& slot, const std::vector<Ref<PetSkillDto>>& skills, size_t index) {
    slot.visible(index < skills.size());
    if (!slot.visible()) return;
    const auto& skill = skills[index];
    fillSlot(slot, getHandSkillIcon(skill), skill->skill ? skill->skill->name : "",
             PetUtil::getModelNames(skill->skillTypes));
}

// Null if nothing was added or if the first added unit isn't a hero.
Ref<PetDto> calledBy(const PetOrItemDto& reply) {
    return reply.addPackUnit.empty() ? nullptr : as<PetDto>(reply.addPackUnit.front());
}

void welcome(PetOrItemDto& reply) {
    const auto change = reply.backpackChange ? reply.backpackChange : make<BackpackChangeDto>();
    // Added units are passed on as changed ones, so that a single update covers them too.
    for (const auto& unit : reply.addPackUnit) change->modifyPacks.push_back(unit);
    const auto hero = calledBy(reply);
    if (!hero) return BackPackDataModel::update(change);

    // The hero must be in the team data before the event is posted, because the entry that goes
    // with it is looked up there.
    PetTeamData::addPet(hero);
    BackPackDataModel::update(change);
    post(HeroEvent::CALLED_HERO, {hero, PetTeamData::getPetbookVo(hero->staticId)});
}

void reveal(PetOrItemDto& reply) {
    const auto hero = calledBy(reply);
    if (!hero) return;
    revealHero(hero);
    SoundManager::addEffectMusic(SoundStaticFinal::CALL);
}

} // namespace

HeroCard::HeroCard(const Ref<Counted>& portrayed, const Ref<PetDto>& hero) : portrait_(showIcon(iconPos, portrayed)) {
    name("heroCard");
    nameTxt->text(hero->name);
    pointTxt->text(hero->position);
    showSkills(hero);
    wayOut(closeBtn, [this] { close(); });
    // `entry_` is still empty while this constructor runs, so it is read at the tap and not
    // captured.
    tap(callUpBtn, [this] { entry_ ? callUp() : close(); });
}

HeroCard::HeroCard(const Ref<PetDto>& hero) : HeroCard(hero, hero) { callUpBtn->label(gettext("返回")); }

HeroCard::HeroCard(const Ref<BattleMemberUnitDto>& unit) : HeroCard(unit, asHero(*unit)) {
    pointBg->visible(false);
    iconPos->x(design(346)); // In the middle, since nothing stands beside it.
    callUpBtn->label(gettext("返回"));
}

HeroCard::HeroCard(const Ref<PetbookVO>& entry) : HeroCard(entry->pet, entry->pet) {
    // Set before showEntry, which reads it. That replaces the plain role text with the fragment
    // count and the role below it.
    entry_ = entry;
    showEntry();
    on(scope(), PackListEvent::BACK_UPDATED, [this] { showEntry(); });
}

void HeroCard::showSkills(const Ref<PetDto>& hero) {
    const auto passive = PassiveDtoVo::getPassiveDtoById(hero->passiveSkillType);
    fillSlot(*skill0, getHeroIntrinsicSkillIcon(hero), hero->activeSkill ? hero->activeSkill->name : "",
             gettext("主动释放"));
    fillSlot(*skill1, getHeroIntrinsicSkillIcon(hero, false), passive ? passive->name : "", gettext("永久触发"));
    const auto skills = present(hero->skills);
    fillHandSlot(*skill2, skills, 0);
    // Gaps were taken out above, so the hand skills move up and fill the slots from the first.
    fillHandSlot(*skill3, skills, 1);
}

void HeroCard::showEntry() {
    const auto fragment = fragmentOf(*entry_->pet);
    portrait_->setData(entry_->pet);
    const std::string fragments = gettext("拥有碎片：{0}/{1}", BackPackDataModel::getUnitNum(fragment),
                                          BackPackDataModel::getCountByPackUnitDto(fragment));
    // With 12 fragments of 30 the first line ends in 12/30, and the role follows on the second.
    pointTxt->text(fragments + "\n" + entry_->pet->position);
    callUpBtn->isEnabled(!entry_->isHave);
    // Owned comes first, then ready to call, and otherwise the button offers to get fragments. An
    // owned hero's button is disabled as well.
    callUpBtn->label(gettext(entry_->isHave ? "已拥有" : entry_->canCall() ? "召唤" : "获取碎片"));
}

// Without enough to call the hero, it leads to the sources of his fragment, or does nothing if he
// has none.
void HeroCard::callUp() {
    if (entry_->canCall())
        ask(PetAction::callPet(entry_->pet->staticId), "召唤英雄").apply(welcome).then(Scenes::stay(), reveal);
    else if (const auto fragment = fragmentOf(*entry_->pet))
        openItemSources(fragment);
}

void HeroCard::close() {
    // The card doesn't know who shows it, so it tells both: HeroCallupWin listens for CLOSE on the
    // card, and the posted event is meant for a pager.
    dispatchEventWith(CLOSE);
    post(PagingList::PAGING_CLOSE);
}

void HeroCard::hideIconScore() {
    if (const auto control = as<PetIconControl>(portrait_->control())) control->hideScore();
}

} // namespace zizod
