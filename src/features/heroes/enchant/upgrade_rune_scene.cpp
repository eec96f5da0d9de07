/*
 * Runs the enchanting window round three pieces of state: the hero's id, the chosen slot and the
 * chosen materials. The hero and the rune are looked up anew from these at each use, so a change
 * in the player's data can't leave an old record on show. A change of hero, slot or backpack ends
 * in fill, which redraws everything, while a tap on a material only moves the experience bar.
 * enchant sends the choice, stores the reply and then redraws.
 */
#include "features/heroes/enchant/upgrade_rune_scene.h"

#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/common/page.h"
#include "features/heroes/open_heroes.h"
#include "game/data/pack_list_event.h"
#include "game/data/pack_unit.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "game/gain.h"
#include "rules/hero_growth.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/notice.h"

#include <algorithm>
#include <ranges>

namespace zizod {
namespace {

constexpr int SLOTS = 6, PLAIN_QUALITY = 1;

struct Number {
    const char* field;
    int32_t RuneDto::*now, RuneDto::*next;
};
constexpr Number NUMBERS[] = {{"attTxt", &RuneDto::attack, &RuneDto::nextAttack},
                              {"hpTxt", &RuneDto::hp, &RuneDto::nextHp},
                              {"arrmoTxt", &RuneDto::armor, &RuneDto::nextArmor},
                              {"backHPTxt", &RuneDto::backHp, &RuneDto::nextBackHp}};

bool isAtTop(const RuneDto& rune) { return rune.grade >= rune.maxGrade; }

// Gives "120 (135)" with the bracket in green for a rune that can still rise, and plain "120" at
// its top grade. The colour needs the fields to be set to HTML, as build does.
std::string wordsFor(const Number& number, const RuneDto& rune) {
    const std::string now = std::to_string(rune.*number.now);
    return isAtTop(rune) ? now : now + " <font color='#00ff00'>(" + std::to_string(rune.*number.next) + ")</font>";
}

} // namespace

void UpgradeRuneScene::build() {
    const auto& panel = view->upGradeRunePanel;
    page(this, {Counter::power, Counter::diamonds, Counter::gold},
         {.gap = 3, .holder = view->moneyPoint, .notices = true});
    bar_ = make<ExpBarControl>(panel->infoPanel->expBar);
    materials_.emplace(
        view->myList, [this] { return takesMore(); }, [this] { showExperience(true); });
    for (int i = 0; i < SLOTS; ++i)
        slots_.emplace_back(panel->child<UISprite>("icon" + std::to_string(i)), [this, i] { selectedRune(i); });
    for (const Number& number : NUMBERS) panel->child<UITextField>(number.field)->isHtmlText(true);
    tap(panel->addPetBtn, [this] { pickHero(); });
    tap(panel->infoPanel->upBtn, [this] { enchant(); });
    tap(view->heroesBtn, [this] { openHero(*hero()); });
    on(scope(), PackListEvent::BACK_UPDATED, [this] {
        // The choice has to follow the backpack first, since fill computes the experience from it.
        materials_->followBackpack();
        fill();
    });
    fill();
}

Ref<PetDto> UpgradeRuneScene::hero() const { return PetTeamData::getPetByStaticId(heroId_); }

// Gives none without a hero or his quality, and for a slot out of range, NO_SLOT included. The
// rune returned needn't be worn; callers test that with isWorn.
Ref<PackRuneDto> UpgradeRuneScene::runeIn(int slot) const {
    const auto owner = hero();
    if (!owner || !owner->quality || slot < 0 || slot >= std::ssize(owner->quality->needRune)) return {};
    return owner->quality->needRune[slot];
}

bool UpgradeRuneScene::wearsAny() const {
    return std::ranges::any_of(std::views::iota(0, SLOTS), [this](int slot) { return isWorn(runeIn(slot)); });
}

Ref<RuneDto> UpgradeRuneScene::rune() const { return isWorn(runeIn(slot_)) ? runeIn(slot_)->rune : nullptr; }

// Needs a chosen rune, so callers check rune() first. A rune with 40 points and two chosen units
// worth 30 each gives 100.
int UpgradeRuneScene::experience() const { return toWhole(rune()->exp + materials_->experience()); }

void UpgradeRuneScene::pickHero() {
    openHeroPicker({scope(), [this](Ref<PetDto> picked) { selectHero(picked); }});
}

void UpgradeRuneScene::selectHero(Ref<PetDto> picked) {
    // The exchange stores the new id and compares the old one in a single step. Picking the same
    // hero again keeps the slot and the materials.
    if (!picked || std::exchange(heroId_, picked->staticId) == picked->staticId) return;
    slot_ = NO_SLOT;
    materials_->dropChoice();
    fill();
}

void UpgradeRuneScene::selectedRune(int slot) {
    if (std::exchange(slot_, slot) == slot) return;
    // The materials were chosen against the former rune's missing experience, so they don't carry
    // over to another.
    materials_->dropChoice();
    fill();
}

void UpgradeRuneScene::fill() {
    const auto chosen = rune();
    if (const auto owner = hero()) showHero(owner);
    // The other slots are dimmed only while a rune is chosen; with none, all six stay bright.
    for (int i = 0; i < SLOTS; ++i) slots_[i].setData(runeIn(i), chosen && i != slot_);
    showNumbers(chosen);
    showExperience(false);
    // Without a rune the button stays enabled, but enchant returns at once.
    view->upGradeRunePanel->infoPanel->upBtn->isEnabled(!chosen || !isAtTop(*chosen));
    view->noUse->visible(chosen && chosen->quality <= PLAIN_QUALITY);
    view->myList->visible(chosen && chosen->quality > PLAIN_QUALITY);
    const bool bare = hero() && !wearsAny();
    view->hintTxt->visible(!chosen);
    view->hintTxt->text(gettext(bare     ? "这位英雄还没有穿戴装备"
                                : hero() ? "请选择一件已穿戴的装备"
                                         : "请先选择一位英雄"));
    view->heroesBtn->visible(bare);
    // Comes after the visibility is set, so the tiles are first filled when a rune above
    // PLAIN_QUALITY is chosen. Later calls change nothing.
    if (view->myList->visible()) materials_->fill();
}

void UpgradeRuneScene::showHero(const Ref<PetDto>& owner) {
    const auto entry = make<PetbookVO>(owner);
    entry->isHave = true;
    // The tile is made once, in the place of the add button, and takes over its tap. From then on
    // it is only given new data.
    if (heroTile_) return heroTile_->setData(entry);
    const auto& panel = view->upGradeRunePanel;
    panel->add(heroTile_ = make<RunePetIconCallPanel>(entry));
    heroTile_->place(panel->addPetBtn->x(), panel->addPetBtn->y());
    panel->addPetBtn->visible(false);
    tap(heroTile_, [this] { pickHero(); });
}

void UpgradeRuneScene::showNumbers(const Ref<RuneDto>& chosen) {
    const auto& panel = view->upGradeRunePanel;
    for (const Number& number : NUMBERS)
        panel->child<UITextField>(number.field)->text(chosen ? wordsFor(number, *chosen) : "--------");
    if (chosen)
        panel->nameTxt->text(StringUtils::format("{0}({1}/{2})", chosen->name, chosen->grade, chosen->maxGrade));
    else
        panel->nameTxt->text(hero() ? PetUtil::nameWithQuality(*hero()) : "-------------");
}

void UpgradeRuneScene::showExperience(bool move) {
    const BarChange change{.reset = !move, .isNeedMax = false, .needMove = move};
    const auto chosen = rune();
    // A rune at its top grade shows a full bar, 1 of 1, and no rune an empty one, 0 of 1.
    // experience() is thus never called without a rune.
    if (chosen && !isAtTop(*chosen)) return bar_->value(experience(), chosen->updateExp, change);
    bar_->value(chosen ? 1 : 0, 1, change);
}

bool UpgradeRuneScene::takesMore() const {
    const auto chosen = rune();
    // The test looks at the experience before the next unit, so the last unit may overshoot: at 90
    // of 100 a unit worth 30 is still taken and makes 120, after which no more are.
    const bool room = chosen && !isAtTop(*chosen) && experience() < chosen->updateExp;
    if (!room) red("装备经验已满");
    return room;
}

void UpgradeRuneScene::enchant() {
    const auto before = rune();
    if (!before) return;
    if (materials_->chosen().empty()) return red("请添加附魔材料");
    // hero() can't be null here, because rune() finds a rune only through him.
    ask(PetAction::upgradeRune(hero()->packId, before->uniqueId, materials_->chosen()), "装备附魔")
        // First, since a stack that is used up leaves the choice by itself.
        .apply(scope(),
               [this, used = materials_->chosen()] {
                   // If the player has changed the choice while the request was under way, the new
                   // choice is kept.
                   if (materials_->chosen() == used) materials_->dropChoice();
               })
        .apply([heroId = heroId_](auto& reply) {
            PetTeamData::updateRune(heroId, reply.runeDto); // The change of the backpack needn't name the hero.
            stow(reply.petOrItemDto);
        })
        .then(scope(), [this, before, slot = slot_](auto& reply) {
            fill();
            const auto after = runeOf(reply.runeDto);
            // The slot was noted when the request was sent, so the effect plays there even if
            // another has been chosen since.
            celebrate(slot, after && after->grade > before->grade);
        });
}

void UpgradeRuneScene::celebrate(int slot, bool risen) {
    const auto place = slots_[slot].ui();
    if (risen) playOnce(UI100816::eff_RuneUpEff, place->parent(), {place->x(), place->y()});
    SoundManager::addEffectMusic(risen ? SoundStaticFinal::RUNE_LVUP : SoundStaticFinal::RUNE_EXP);
}

// The bar is made in build, so it is still null if the window goes before that.
void UpgradeRuneScene::onDispose() {
    if (bar_) bar_->dispose();
    Window::onDispose();
}

} // namespace zizod
