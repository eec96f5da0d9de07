/*
 * Lets the player pick a hero, foster his fate weapon by one of three options and keep or cancel
 * the result, until the weapon is full and the panel for the next rank takes over. A selection or
 * a change of the records goes through `refresh`, which takes the roster's present record into
 * `hero_` and redraws by `showStep`. Replies are written into the shared records first; the
 * effects follow. `hero_` is only ever set to a hero with a fate weapon, which is what `weapon()`
 * relies on.
 */
#include "features/growth/fate/destined_utensil_scene.h"

#include "base/log.h"
#include "base/text.h"
#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "controls/way_out.h"
#include "display/tween.h"
#include "features/common/page.h"
#include "features/growth/fate/supplement_price.h"
#include "features/items/open_items.h"
#include "game/data/back_pack_data_model.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"
#include "game/data/summary_instance.h"
#include "game/gain.h"
#include "shell/gettext.h"
#include "shell/layers.h"
#include "shell/on.h"
#include "shell/records/game_info.h"
#include "shell/records/player_info.h"
#include "shell/session.h"
#include "shell/sound_manager.h"
#include "ui/animation/animation_utils.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"
#include "ui/builder/common_uis.h"
#include "ui/effects/counting.h"
#include "ui/effects/effect.h"

namespace zizod {
namespace {

constexpr int TEN = 10;
constexpr double FIGURE_SCALE = 0.8, HINT_SECONDS = 0.5;
constexpr Point LIGHT{50, 0};

/// The multiples float up in this order of `FATE_NUMBERS`: armour, attack, regeneration, life.
constexpr int LUCK_ORDER[] = {2, 0, 3, 1};
constexpr double LUCK_SECONDS = 0.2, LUCK_GAP = 60, LUCK_SCALE = 1.3;

double middle() { return Layers::SCENE_DESIGN_WIDTH / 2.0; }

void openFateItemSources() {
    // The window of sources needs an item, but the player may hold none, so one is made up from
    // the id and its static row.
    const auto unit = make<ZizodPackItemDto>();
    unit->staticId = GameInfo::config().FATE_WEAPON_PAY_ITEM_ID;
    unit->item = GameInfo::instance().fre_used_items.row(unit->staticId);
    if (!unit->item) return logLine(">>>>>未填写 命格 Dto到常用数据列表中");
    unit->name = unit->item->name;
    openItemSources(unit);
}

void chooseSet(const CombineAnimation& effect, const char* layer, int set) {
    // A layer of another kind than expected is left as it is, and the effect plays without a
    // choice.
    if (const auto motion = as<FrameTween>(effect.getAnimation(layer)))
        if (const auto words = as<DisplayGroup>(motion->tweenObject())) words->select(set);
}

void playLuck(Ref<Container> place, int id, int multiple, int line) {
    const auto effect = as<CombineAnimation>(AnimationUtils::getAnimation(UI1011::timesEff));
    if (!effect) return;
    place->add(effect);
    // The place has its own origin, so its x is taken off to bring the effect to the middle of the
    // scene.
    effect->place(middle() - place->x(), LUCK_GAP * line);
    effect->scale(LUCK_SCALE);
    // The sets begin with the double: a multiple of 2 picks set 0, 3 picks set 1. The caller
    // leaves out multiples below 2, so the index can't be negative.
    chooseSet(*effect, "num", multiple - 2);
    chooseSet(*effect, "type", id);
    AnimationUtils::playEndDisposeAnimation(effect);
}

void takeChange(PetOrItemDto& reply) { BackPackDataModel::update(reply.backpackChange, false); }

} // namespace

void DestinedUtensilScene::build() {
    page(this, {Counter::power, Counter::diamonds, Counter::gold}, {.gap = 3, .holder = view->Common});
    figure_ = make<SkeletalLoader>();
    figure_->scale(FIGURE_SCALE);
    figure_->x(middle());
    if (const auto shine = CommonUIs::createUI(UI1011::spineEff)) {
        shine->x(middle());
        view->spine->add(shine);
    }
    view->spine->add(figure_);
    view->spine->touchable(false);
    view->takllPanel->txt->text(gettext("进阶后，可培养的最大值也会提升哦!"));
    view->foster->freeTxt->isHtmlText(true);
    // The bars and the figure have to exist before `buildHeroes`, whose first selection already
    // runs `refresh` and draws into both.
    bars_ = make<FateBars>(view->infoPanel);
    wireButtons();
    fillOptions();
    buildHeroes();
    nowAndOn(scope(), {PackListEvent::BACK_UPDATED, PlayerInfo::DAY_COUNTS_CHANGED}, [this] { refresh(); });
}

void DestinedUtensilScene::buildHeroes() {
    const auto list = view->autoButtomMC->myPetList;
    heroes_ = {list, {.kind = Flow::row, .gapX = -20, .left = 10}, &PetDto::packId, [this](auto& tile, auto& hero) {
                   // The list holds the heroes as they were when it was filled, so each tile looks
                   // up the roster's record. Selection is compared by `staticId`, which stays the
                   // same when a record is replaced.
                   tile->update(PetTeamData::getPetByStaticId(hero->staticId));
                   tile->isSelected(hero_ && hero->staticId == hero_->staticId);
               }};
    heroes_.show(PetUtil::getPetListAndSort());

    const auto select = [this] { selectedHero(heroes_.selected()); };
    heroes_.onPick(select);
    pager_ = make<PagingList>(list, view->preBtn, view->nexBtn);
    pager_->addEventListener(scope(), "change", select);
    swipe_ = make<TouchSlide>(view, list);
    swipe_->onSlide(scope(), [select](int) { select(); });
    pager_->select(0);
    // Shows the first hero whether or not the pager has reported a change. If it has,
    // `selectedHero` finds the same record and returns early.
    select();
}

void DestinedUtensilScene::wireButtons() {
    const auto& panel = view->foster;
    const std::pair<Ref<ZizodButton>, void (DestinedUtensilScene::*)()> steps[] = {
        {view->autoButtomMC->upBtn, &DestinedUtensilScene::switchPanel},
        {panel->up1Btn, &DestinedUtensilScene::fosterOnce},
        {panel->up2Btn, &DestinedUtensilScene::fosterTenTimes},
        {panel->clearBtn, &DestinedUtensilScene::cancel},
        {panel->saveBtn, &DestinedUtensilScene::keep},
    };
    for (const auto& [button, step] : steps)
        tap(button, [this, step] {
            // The steps read `hero_` without a check of their own, so taps do nothing until there
            // is one.
            if (hero_) (this->*step)();
        });
    tap(panel->addBtn, openFateItemSources);
    wayOut(panel->closeBtn, [this] {
        view->foster->visible(false);
        view->autoButtomMC->visible(true);
    });
}

void DestinedUtensilScene::fillOptions() {
    const auto& panel = view->foster;
    const std::pair<Ref<UITextField>, Ref<UITextField>> places[] = {
        {panel->name1, panel->destinedTxt1}, {panel->name2, panel->destinedTxt2}, {panel->name3, panel->destinedTxt3}};
    // The options have the ids 1 to 3, which is why `option()` adds one to the toggle's index.
    for (int i = 0; i < 3; ++i) {
        const DestinedUtensilVO option = DestinedUtensilUtil::option(i + 1);
        places[i].first->text(option.name);
        places[i].second->text(option.duPay);
    }
    panel->moneyTxt->text(DestinedUtensilUtil::option(2).moneyPay);
    panel->pointTxt->text(DestinedUtensilUtil::option(3).pointPay);
}

void DestinedUtensilScene::refresh() {
    if (!hero_) return;
    // Keeps the old record when the roster has lost the hero or his weapon, so that `weapon()`
    // still has something to read.
    if (const auto now = PetTeamData::getPetByStaticId(hero_->staticId); now && now->fateWeapon) hero_ = now;
    heroes_.refresh();
    showStep();
}

void DestinedUtensilScene::selectedHero(Ref<PetDto> hero) {
    hero = hero ? PetTeamData::getPetByStaticId(hero->staticId) : nullptr;
    // A hero without a fate weapon can't be shown here; the one before him stays.
    if (!hero || !hero->fateWeapon || hero == hero_) return;
    hero_ = std::move(hero);
    figure_->skeletonId(hero_->spine);
    refresh();
    // The foster panel has no use for a full weapon, so changing to such a hero while it is open
    // leads back to the button or on to the rank panel.
    if (view->foster->visible() && weapon().max) switchPanel();
}

void DestinedUtensilScene::showStep() {
    const auto& panel = view->foster;
    view->nameTxt->text(PetUtil::nameWithQuality(*hero_, "+ "));
    view->qualityTxt->text(weapon().name);
    // A count that `playKept` started may still be running and has to end before the plain number
    // is written.
    endCount(view->capabilityTxt);
    view->capabilityTxt->text(hero_->capability);
    bars_->show(weapon());

    panel->destinedTxt->text(DestinedUtensilUtil::heldItems());
    panel->freeTxt->text(gettext("(每日免费培养<font color='#B08359'>{0}</font>次)", DestinedUtensilUtil::freeCount()));
    // While a result waits, the player can only save or clear it: the buttons for fostering and
    // for closing the panel are hidden.
    for (const auto& button : {panel->saveBtn, panel->clearBtn}) button->visible(weapon().cacheing);
    for (const auto& button : {panel->up1Btn, panel->up2Btn, panel->closeBtn}) button->visible(!weapon().cacheing);

    view->autoButtomMC->upBtn->label(gettext(weapon().max ? "进阶" : "培养"));
    // A full weapon of the last rank has no further step, so its button is shown but disabled.
    view->autoButtomMC->upBtn->isEnabled(!weapon().max || hasNextRank());
    showHint(hasNextRank());
    // Closes a rank panel that no longer fits the hero, and feeds an open one with the new record.
    // Opening one is left to `switchPanel`.
    if (!hasNextRank())
        showRankPanel(false);
    else if (rankPanel_)
        rankPanel_->update(hero_);
}

void DestinedUtensilScene::showHint(bool on) {
    const auto hint = view->takllPanel;
    // Without this, each refresh would start the hint's growth from 0.1 again.
    if (hint->visible() == on) return;
    hint->visible(on);
    hint->scale(0.1);
    tween(hint->scope(), hint, HINT_SECONDS, Ease::easeOut).scaleTo(1, 1);
}

void DestinedUtensilScene::switchPanel() {
    // Below its caps the weapon gets the foster panel. At its caps it gets the strip with the
    // heroes, together with the rank panel if there is another rank.
    view->autoButtomMC->visible(weapon().max);
    view->foster->visible(!weapon().max);
    showRankPanel(hasNextRank());
}

void DestinedUtensilScene::showRankPanel(bool on) {
    view->autoButtomMC->upBtn->visible(!on);
    // An open panel goes first even when another is wanted, so there is never more than one.
    if (rankPanel_) std::exchange(rankPanel_, nullptr)->dispose();
    if (!on) return;
    rankPanel_ = make<UpLevelPanel>();
    rankPanel_->addEventListener(scope(), UpLevelPanel::UP_FATE, [this] { raiseRank(); });
    rankPanel_->addEventListener(scope(), UpLevelPanel::SHOW_FATE_COMEFROM, openFateItemSources);
    rankPanel_->addEventListener(scope(), UpLevelPanel::BACK, [this] { showRankPanel(false); });
    rankPanel_->update(hero_);
    view->autoButtomMC->add(rankPanel_);
}

void DestinedUtensilScene::fosterOnce() {
    // One free fostering is enough, and the price is looked at only when none is left.
    if (DestinedUtensilUtil::freeCount() > 0 || DestinedUtensilUtil::isHaveItems(option())) foster(1);
}

void DestinedUtensilScene::fosterTenTimes() {
    const int free = DestinedUtensilUtil::freeCount();
    // With 3 free ones, the window is opened for the other 7, and its callback fosters ten. With
    // 10 or more no price is checked, and with none all ten must be payable.
    if (free > 0 && free < TEN)
        openWindow<SupplementPrice>(option(), TEN - free, Callback<>(scope(), [this] { foster(TEN); }));
    else if (free >= TEN || DestinedUtensilUtil::isHaveItems(option(), TEN))
        foster(TEN);
}

// After a failure only the answer may have been lost, and the result waits all the same.
void DestinedUtensilScene::foster(int times) {
    // The records are updated by a step that captures nothing of the scene, and a failure is
    // handled in the session's scope; only the animation is tied to the scene.
    ask(PetAction::fosterFateWeapon(hero_->uniqueId, option(), times, 0),
        times == TEN ? "陪养命器 10次" : "陪养命器 1次")
        .apply([times](PetOrItemDto& reply) {
            PlayerInfo::useFreeFosterings(times);
            takeChange(reply);
        })
        .then(scope(), [this] { playFostered(); })
        .failed(Session::scope(), [] {
            fetchHeroesAndBackpack();
            SummaryInstance::refresh();
        });
}

void DestinedUtensilScene::cancel() {
    // This is the action that `foster` uses, with neither option nor count and with 1 as its last
    // argument, where `foster` passes 0.
    ask(PetAction::fosterFateWeapon(hero_->uniqueId, 0, 0, 1), "取消培养")
        .apply(takeChange)
        .failed(Session::scope(), fetchHeroesAndBackpack);
}

void DestinedUtensilScene::keep() {
    ask(PetAction::saveFosterFateWeapon(hero_->uniqueId), "保存培养")
        .apply([](PetDto& hero) { PetTeamData::updatePets({&hero}); })
        .then(scope(),
              [this, before = hero_] {
                  // `before` holds the record from the time of the request. `hero_` has to be
                  // renewed first, because `playKept` compares the two and `switchPanel` goes by
                  // the new weapon: it stays with fostering below the caps and moves on once they
                  // are reached.
                  refresh();
                  playKept(*before);
                  switchPanel();
              })
        .failed(Session::scope(), fetchHeroesAndBackpack);
}

// The reply doesn't tell which fate items the rank has cost.
void DestinedUtensilScene::raiseRank() {
    ask(PetAction::upFateWeaponRank(hero_->uniqueId), "请求进阶名器")
        .apply([](PetDto& hero) {
            PetTeamData::updatePets({&hero});
            fetchHeroesAndBackpack();
        })
        .then(scope(),
              [this] {
                  // The refresh comes first, so that the bars are dealt out for the new rank
                  // before they flash and `switchPanel` sees the new caps.
                  refresh();
                  bars_->playRise();
                  playOnce(UI1011::eff_UpQualityEff, view->effPoint, LIGHT);
                  switchPanel();
              })
        .failed(Session::scope(), fetchHeroesAndBackpack);
}

void DestinedUtensilScene::playFostered() {
    int line = 0;
    for (const int id : LUCK_ORDER) {
        const int multiple = weapon().*FATE_NUMBERS[id].multiple;
        if (multiple <= 1) continue;
        after(scope(), LUCK_SECONDS * line, [=, this] { playLuck(view->effPoint, id, multiple, line); });
        ++line;
    }
    playOnce(UI1011::cultivateEff, view->effPoint, LIGHT);
    SoundManager::addEffectMusic(SoundStaticFinal::SPECIFIED_arm);
}

void DestinedUtensilScene::playKept(const PetDto& before) {
    bars_->playChange(*before.fateWeapon, weapon());
    // Only a gain is counted up: from 1200 to 1350 it runs over 150. After a loss the number that
    // `refresh` wrote simply stays.
    if (const int gained = toWhole(double(hero_->capability) - before.capability); gained > 0)
        countUp(before.capability, view->capabilityTxt, gained);
    playOnce(UI1011::cultivateEff, view->effPoint, LIGHT);
    playOnce(UI1011::cultivateCompleteEff, view->effPoint, LIGHT);
    SoundManager::addEffectMusic(SoundStaticFinal::SPECIFIED_arm1);
}

void DestinedUtensilScene::onDispose() {
    // The scene may close before `build` has made these, and the rank panel exists only while it
    // is open.
    if (pager_) pager_->dispose();
    if (swipe_) swipe_->dispose();
    if (bars_) bars_->dispose();
    if (rankPanel_) rankPanel_->dispose();
    Window::onDispose();
}

} // namespace zizod
