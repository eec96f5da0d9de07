/*
 * Shows the hero's rune slots and handles what the player does with them. `show` works out each
 * slot's state and from those which buttons appear; a tap leads to the merge or confirm window,
 * and the buttons ask the server to fill the slots or advance the hero. Replies go to the roster
 * through `takeWorn` and `takeHero`. The effects need the old record next to the new one, and they
 * play in `lights_`, a layer that `clearEffects` replaces.
 */
#include "features/heroes/scene/rune_panel.h"

#include "connector/actions/pet_action.h"
#include "connector/ask.h"
#include "controls/tap.h"
#include "features/heroes/scene/hero_replies.h"
#include "features/heroes/scene/rune_confirm_win.h"
#include "features/items/open_items.h"
#include "game/data/hero_events.h"
#include "game/data/hero_hints.h"
#include "game/data/pack_unit.h"
#include "rules/hero_growth.h"
#include "shell/on.h"
#include "shell/sound_manager.h"
#include "ui/effects/effect.h"
#include "ui/effects/tween_manager.h"
#include "ui/tip_win.h"

namespace zizod {
namespace {

using Slot = RuneIsUseControl;

constexpr double WEAR_INTERVAL = 0.1, FLIGHT_INTERVAL = 0.2, FLIGHT_SECONDS = 0.5;

// Null if the hero has no quality record or it names fewer runes than there are slots.
Ref<PackRuneDto> runeIn(const PetDto& hero, size_t slot) {
    return hero.quality && slot < hero.quality->needRune.size() ? hero.quality->needRune[slot] : nullptr;
}

Slot::State stateOf(const PetDto& hero, int slot) {
    // The order of the tests decides: worn comes first, then a rune in the backpack, then a merge.
    // A held rune for grade 30 gives `NO_EQUIP` to a hero of grade 25, even if the offer also
    // names a merge.
    if (isWorn(runeIn(hero, slot))) return Slot::EQUIPPED;
    for (const RunesPutOnVO& offer : HeroHints::runesPutOnList()) {
        if (offer.pet->packId != hero.packId) continue;
        if (const auto held = runeOf(offer.runesList[slot]))
            return held->heroGrade <= hero.grade ? Slot::EQUIP : Slot::NO_EQUIP;
        if (offer.isCompound && offer.compoundRuneIndex == slot) return Slot::TOGETHER;
    }
    return Slot::NONE_EQUIP;
}

} // namespace

RunePanel::RunePanel(Ref<View> view, GrowthEffects& effects) : view_(std::move(view)), effects_(effects) {
    // The order must match that of `needRune`, as the same index serves both. The index is taken
    // before the slot is added, so the first one gets 0.
    for (const auto& slot : {view_->rune0, view_->rune1, view_->rune2, view_->rune3, view_->rune4, view_->rune5}) {
        tap(slot, [this, index = slots_.size()] { openSlot(index); });
        slots_.emplace_back(slot);
    }
    view_->alpha(0.5);
    view_->touchable(false);
    view_->not_fastEquipBtn->visible(true);
    clearEffects();

    tap(view_->fastEquipBtn,
        [this] { ask(PetAction::wearRuneAll(hero_->packId), "一键装备").apply([](auto& reply) { takeWorn(reply); }); });
    tap(view_->qualityUpBtn, [this] { advance(); });
    on(view_->scope(), WearRuneEvent::SHOW_ALTERATION, [this](const WearRuneEvent& wear) {
        // `hero_` is still the old record at this moment, which is what makes the gains visible.
        // Other heroes' runes are ignored.
        if (hero_ && wear.petDto && wear.petDto->packId == hero_->packId) showWearing(*wear.petDto);
    });
}

void RunePanel::show(Ref<PetDto> hero) {
    hero_ = std::move(hero);
    for (int i = 0; i < std::ssize(slots_); ++i) slots_[i].setData(runeIn(*hero_, i), stateOf(*hero_, i));
    const bool canAdvance = mayAdvance(*hero_);
    const bool canWear = std::ranges::count(slots_, Slot::EQUIP, &Slot::equip) > 0;
    view_->qualityUpBtn->visible(canAdvance);
    view_->fastEquipBtn->visible(canWear);
    // Stands in only when neither of the other two buttons is on show.
    view_->not_fastEquipBtn->visible(!canWear && !canAdvance);
}

void RunePanel::clearEffects() {
    // Disposing the layer also ends the lights waiting on its scope. The new layer must exist
    // before the next effect uses it.
    if (lights_) lights_->dispose();
    lights_ = make<Container>();
    lights_->touchable(false);
    view_->effParant->add(lights_);
}

void RunePanel::openSlot(int index) const {
    const Slot& slot = slots_[index];
    if (!slot.data()) return;
    // A rune the player doesn't hold leads to the merge window. A worn one opens the confirm
    // window without a hero, so its button just closes.
    if (slot.equip() == Slot::NONE_EQUIP || slot.equip() == Slot::TOGETHER)
        return openRuneMerge(slot.data(), hero_, index);
    openWindow<RuneConfirmWin>(slot.data(), slot.equip() == Slot::EQUIPPED ? nullptr : hero_, index);
}

void RunePanel::showWearing(const PetDto& dressed) {
    effects_.floatGains(*hero_, dressed);
    int lit = 0;
    for (size_t i = 0; i < slots_.size(); ++i) {
        // Only slots whose worn state differs light up, and only these count for the delay: if
        // slots 1 and 4 change, they light at 0 and 0.1 seconds.
        if (isWorn(runeIn(dressed, i)) == isWorn(runeIn(*hero_, i))) continue;
        after(lights_->scope(), lit++ * WEAR_INTERVAL, [this, slot = slots_[i].ui()] {
            playOnce(UI10081::eff_fastEquipEff, lights_, {slot->x(), slot->y()});
            SoundManager::addEffectMusic(SoundStaticFinal::FAST_EQUIP);
        });
    }
}

void RunePanel::advance() {
    ask(PetAction::evolve(hero_->packId), "英雄进阶")
        .apply([](auto& reply) {
            // An empty bundle replaces a missing one, so the hero is still taken into the roster.
            const auto bundle = reply.petOrItemDto ? reply.petOrItemDto : make<PetOrItemDto>();
            takeHero(reply.petDto, bundle->backpackChange);
            TipWin::goodsTween(bundle->addPackUnit);
        })
        .then(view_->scope(), [this, before = hero_](auto& reply) {
            if (!reply.petDto) return;
            effects_.celebrate(HeroComparerWin::QUALITY, before, reply.petDto);
            flyRunes(*before);
        });
}

void RunePanel::flyRunes(const PetDto& before) {
    std::vector<Ref<DisplayObject>> copies;
    std::vector<Motion> flights;
    // The copies are children of `lights_`, so the goal on the stage has to be converted to its
    // coordinates.
    const Point goal = lights_->fromStage(effects_.qualityLight());
    for (size_t i = 0; i < slots_.size(); ++i) {
        const auto copy = make<UI10081_L_hero_RuneIsUse>();
        // The temporary slot only draws the old rune as worn; the drawn view lives on in
        // `lights_`. The real slots may already show the next quality's runes.
        Slot(copy).setData(runeIn(before, i), Slot::EQUIPPED);
        copy->place(slots_[i].ui()->x(), slots_[i].ui()->y());
        lights_->add(copy);
        copies.push_back(copy);
        // Each copy shrinks and fades on its way and disposes itself on arrival.
        const Motion flight{.alpha = 0, .scale = 0.1, .to = goal, .onComplete = [own = copy.get()] { own->dispose(); }};
        flights.push_back(flight);
    }
    TweenManager::movesTo(lights_->scope(), copies, flights, FLIGHT_INTERVAL, FLIGHT_SECONDS);
}

} // namespace zizod
