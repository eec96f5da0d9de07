/*
 * Runs the hero screen around one current record, `hero_`. `build` creates the parts and locks
 * touch, the strip lets its tiles appear, and `completeList` unlocks the view and picks the first
 * hero. Taps, swipes and calls from outside all meet in `onMyPetListTouch`, which accepts or
 * refuses the strip's selection and then passes the hero to the panels through `show`. Roster
 * events go through `refresh` instead, which renews the same hero without sliding anything.
 */
#include "features/heroes/scene/hero_info_scene.h"

#include "controls/tap.h"
#include "features/common/page.h"
#include "features/heroes/book/about_together_win.h"
#include "features/heroes/book/hero_book_win.h"
#include "features/heroes/scene/hero_more_info_win.h"
#include "features/heroes/scene/skill_up_win.h"
#include "game/data/hero_events.h"
#include "game/data/hero_hints.h"
#include "game/data/pack_list_event.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "ui/effects/tween_manager.h"
#include "ui/notice.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double SLIDE = 100, STARS_SECONDS = 0.3;

// A hero can be shown only with a quality record that names at least one rune. The selection and
// `refresh` both check this before `show`.
bool isSound(const PetDto& hero) { return hero.quality && !hero.quality->needRune.empty(); }

void showTexts(UI10081_V_heroInfoPanel& panel, const PetDto& hero) {
    panel.heroNameTxt->text(PetUtil::nameWithQuality(hero, " +"));
    panel.lv->text(hero.grade);
    panel.starTxt->text("x" + std::to_string(hero.star ? hero.star->star : 0));
    panel.capabilityTxt->text(hero.capability);
    // Temples count from 1 and the icon's pictures from 0, so temple 3 selects 2. Zero and
    // negative values all give -1.
    panel.templeIcon->select(std::max(hero.temple, 0) - 1);
    panel.templeName->text(PetUtil::getHeroNameOfTemple(hero.temple));
}

/// The hero that the scene will open on, once all tiles of its strip have appeared.
Ref<PetDto> firstToShow(const std::string& packId) {
    // Falls back to the first of the sorted heroes when the pack id is unknown, and to null when
    // the player has none.
    const auto heroes = PetUtil::getPetListAndSort();
    const auto wanted = std::ranges::find(heroes, packId, &PetDto::packId);
    return wanted != heroes.end() ? *wanted : heroes.empty() ? nullptr : heroes.front();
}

void glow(CombineAnimation& light, bool on) {
    light.visible(on);
    on ? light.play() : light.stop();
}

} // namespace

HeroInfoScene::HeroInfoScene(std::string packId, Tab tab)
    : Window({.back = Back::node}), firstHero_(std::move(packId)), firstTab_(tab) {}

void HeroInfoScene::build() {
    HeroHints::checkTheBackRunesPutOn();
    // Stays off until `completeList`, so the player can't pick a hero while the tiles are still
    // being added.
    view->touchable(false);
    bar_ = page(this, {Counter::power, Counter::diamonds, Counter::gold},
                {.gap = 3, .holder = view->Common, .notices = true});

    const auto& lower = ui()->autoButtomMC;
    strip_.emplace(lower->myPetList);
    figures_.emplace(ui()->hero2, ui()->hero);
    effects_.emplace(ui());
    stars_.emplace(lower->infoPanel2, *effects_);
    runes_.emplace(lower->skillPanel, *effects_);
    swipe_ = make<TouchSlide>(view, lower->myPetList);
    showTab(Tab::growth);
    // Only the texts are filled in early. `hero_` stays null until the list is complete, so the
    // real selection still runs in full.
    if (const auto first = firstToShow(firstHero_)) showTexts(*ui(), *first);
    wireButtons();
    followChanges();

    strip_->appear([this] { completeList(); });
    SoundManager::PlayBackGroundMusic(SoundStaticFinal::PETBG_MUSIC);
}

void HeroInfoScene::wireButtons() {
    const auto select = [this] { onMyPetListTouch(); };
    ui()->autoButtomMC->myPetList->addEventListener(scope(), "triggered", select);
    swipe_->onSlide(scope(), [select](int) { select(); });

    const auto forHero = [this](Ref<DisplayObject> button, std::function<void()> step) {
        tap(button, [this, step] {
            // Tested at each tap and not when the button is wired, because `hero_` is still null
            // at that point.
            if (hero_) step();
        });
    };
    forHero(ui()->showMoreBtn, [this] { openWindow<HeroMoreInfoWin>(hero_); });
    forHero(ui()->skillBtn->btn, [this] {
        if (!sliding_) openWindow<SkillUpWin>(hero_);
    });
    forHero(ui()->particluarBtn, [this] { openWindow<AboutTogetherWin>(hero_); });
    forHero(ui()->addLvBtn, [this] { showTab(Tab::potions); });
    tap(ui()->intensifyBtn, [this] { showTab(Tab::growth); });
    tap(ui()->petbookBtn->btn, [] { openWindow<HeroBookWin>(); });
}

void HeroInfoScene::followChanges() {
    nowAndOn(scope(), {PackListEvent::BACK_UPDATED, PackListEvent::RUNE_MERGE_COMPLETE}, [this] { refresh(); });
    on(scope(), HeroEvent::CALLED_HERO, [this](const HeroEvent& called) {
        // The strip must take in the new hero first, or the selection below would find no tile for
        // him.
        refresh();
        if (called.hero) selectedHeroByStaticID(called.hero->staticId);
    });
}

void HeroInfoScene::completeList() {
    // Set before the event goes out, because `selectedHeroByPackID` ignores calls until then and a
    // listener may want to choose a hero.
    listCreated_ = true;
    view->touchable(true);
    refresh();
    dispatchEventWith(HERO_LIST_CREATED);
    // A listener's choice has already set `hero_` and skips both fallbacks: first the wanted pack
    // id, then the first tile in the strip.
    if (!hero_) selectedHeroByPackID(firstHero_);
    if (!hero_ && strip_->pick([](auto&) { return true; })) onMyPetListTouch();
    // The potions panel is created with `hero_`, so the requested tab has to wait until a hero has
    // been accepted.
    if (hero_) showTab(firstTab_);
}

void HeroInfoScene::selectedHeroByPackID(const std::string& packId) {
    if (listCreated_ && strip_->pick([&](auto& hero) { return hero.packId == packId; })) onMyPetListTouch();
}

void HeroInfoScene::selectedHeroByStaticID(int staticId) {
    if (const auto hero = PetTeamData::getPetByStaticId(staticId)) selectedHeroByPackID(hero->packId);
}

// Takes over whatever hero the strip's selection stands on. Picking the record that is already
// shown does nothing, so the panels don't slide again.
void HeroInfoScene::onMyPetListTouch() {
    const auto picked = strip_->picked();
    if (disposed() || !picked || picked == hero_) return;
    if (!isSound(*picked)) red("服务器数据错误");
    // A refusal, for a bad record or while the figures still move, puts frame and selection back
    // on the shown hero. With none shown, the empty id is passed.
    if (!isSound(*picked) || !canPetSelect()) return strip_->mark(hero_ ? hero_->packId : "");

    strip_->mark(picked->packId);
    runes_->clearEffects();
    show(picked);
    slidePanelsIn();
    figures_->change(picked->spine);
    // The callback keeps its own copy of the pack id, so reopening the scene needs nothing from
    // this one.
    comeBack([packId = hero_->packId](Done done) { openWindow<HeroInfoScene>(packId)->whenShown(std::move(done)); });
}

void HeroInfoScene::refresh() {
    ui()->petbookBtn->tips->visible(HeroHints::haveCallOutPet());
    if (listCreated_) strip_->refresh();
    // Looked up again by static id, since an event may have put a new record into the roster. If
    // he isn't found there, the old record stays on show.
    const auto now = hero_ ? PetTeamData::getPetByStaticId(hero_->staticId) : nullptr;
    if (!now) return;
    if (!isSound(*now)) return red("服务器数据错误");
    // Must come before `show`, which replaces the old record: going from grade 11 to 12 is visible
    // only while both are at hand.
    if (now->grade > hero_->grade) effects_->levelUp();
    show(now);
}

void HeroInfoScene::show(Ref<PetDto> hero) {
    hero_ = std::move(hero);
    showTexts(*ui(), *hero_);
    stars_->show(hero_);
    runes_->show(hero_);
    // The potions panel exists only once its tab has been opened. From then on it follows each
    // change of hero here.
    if (potions_) potions_->update(hero_);
}

void HeroInfoScene::slidePanelsIn() {
    const auto& lower = ui()->autoButtomMC;
    Motion rise{.alpha = 1, .fromOffset = Point{0, SLIDE}};
    sliding_ = true;
    lower->infoPanel2->alpha(0.3);
    lower->skillPanel->alpha(0.3);
    lower->skillPanel->touchable(false);
    TweenManager::moveTo(scope(), lower->infoPanel2, rise, STARS_SECONDS);
    // Set after the first slide has started, so it belongs to the second, longer one (0.5 against
    // 0.3 seconds). Until that ends, the rune slots take no touch and the skill button opens
    // nothing.
    rise.onComplete = [this] {
        ui()->autoButtomMC->skillPanel->touchable(true);
        sliding_ = false;
    };
    TweenManager::moveTo(scope(), lower->skillPanel, rise, HeroFigures::SECONDS);
}

void HeroInfoScene::showTab(Tab tab) {
    const auto& lower = ui()->autoButtomMC;
    const bool potions = tab == Tab::potions;
    // Created on first use and then kept. Later visits only switch visibility.
    if (potions && !potions_) {
        potions_ = make<DrinkPanelControl>(hero_, lower->drinkPanel);
        // Swiping is off while a potion is held down, so that moving the finger doesn't change the
        // hero.
        potions_->addEventListener(scope(), DrinkPanelControl::TOUCH_DOWM, [this] { swipe_->isEnabled(false); });
        potions_->addEventListener(scope(), DrinkPanelControl::TOUCH_UP, [this] { swipe_->isEnabled(true); });
    }
    lower->drinkPanel->visible(potions);
    lower->infoPanel2->visible(!potions);
    lower->skillPanel->visible(!potions);
    glow(*ui()->addLvBtn->eff, potions);
    glow(*ui()->intensifyBtn->eff, !potions);
}

DrinkPanelControl::Icons HeroInfoScene::GetDrinkIcons() const {
    return potions_ ? potions_->GetDrinkIcons() : DrinkPanelControl::Icons();
}

void HeroInfoScene::onDispose() {
    // Either may be null here: the potions if their tab was never opened, the swipe if `build`
    // never ran.
    if (potions_) potions_->dispose();
    if (swipe_) swipe_->dispose();
    Window::onDispose();
}

} // namespace zizod
