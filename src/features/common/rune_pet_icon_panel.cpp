/*
 * Fills a hero's tile and decides which hint it carries. update() takes a hero and sets all the
 * marks, ending in runeAnalyze(), which can also run alone when only the hint may have changed.
 * The hint comes from the analysis given at construction, by default growthHint(), which puts a
 * star that is paid for before anything about runes.
 */
#include "features/common/rune_pet_icon_panel.h"

#include "features/common/big_pet_icon_control.h"
#include "game/data/hero_hints.h"
#include "game/data/pack_unit.h"
#include "game/data/pet_team_data.h"
#include "rules/hero_growth.h"
#include "shell/gettext.h"
#include "shell/records/rows.h"

#include <algorithm>

namespace zizod {
namespace {

bool hasEmptySlotFor(const PetDto& hero, const RuneDto& rune) {
    return std::ranges::any_of(hero.quality->needRune, [&](const auto& slot) {
        return runeOf(slot) && !isWorn(slot) && slot->rune->id == rune.id;
    });
}

HeroHint runeHint(const PetDto& hero) {
    // A hero without a quality, at the highest one or with no runes to wear has nothing to wait
    // for. The null check must come first.
    if (!hero.quality || hero.quality->maxQuality || hero.quality->needRune.empty()) return HeroHint::none;
    if (mayAdvance(hero)) return HeroHint::ready;

    const auto& offers = HeroHints::runesPutOnList();
    // The offers are matched by packId, the id of the hero owned, not by the kind of hero.
    const auto offer = std::ranges::find(offers, hero.packId, [](const auto& one) { return one.pet->packId; });
    if (offer == offers.end()) return HeroHint::none;
    if (offer->isCompound) return HeroHint::ready;

    HeroHint hint = HeroHint::none;
    for (const auto& held : offer->runesList) {
        const auto rune = runeOf(held);
        if (!rune || !hasEmptySlotFor(hero, *rune)) continue;
        // One rune that he can wear now settles it; one above his grade is only remembered. At
        // grade 20, runes for grades 25 and 18 give ready, and the first alone gives levelTooLow.
        if (rune->heroGrade <= hero.grade) return HeroHint::ready;
        hint = HeroHint::levelTooLow;
    }
    return hint;
}

bool isOwned(const PetDto& hero) { return !hero.packId.empty(); }

} // namespace

HeroHint growthHint(const PetDto& hero) { return HeroHints::starIsPaidFor(hero) ? HeroHint::ready : runeHint(hero); }

RunePetIconPanel::RunePetIconPanel(Ref<PetDto> hero, Analysis analysis)
    : analysis_(std::move(analysis)), portrait_(make<BigPetIconControl>(icon)) {
    update(std::move(hero));
}

void RunePetIconPanel::update(Ref<PetDto> hero) {
    // A null hero leaves the tile as it was.
    if (!hero || disposed()) return;
    hero_ = std::move(hero);
    name("hero" + std::to_string(hero_->staticId));
    const bool owned = isOwned(*hero_);
    portrait_->data(hero_);
    icon->scoreMc->visible(owned);
    lvTxt->text(gettext("LV.") + std::to_string(hero_->grade));
    // A hero who is not owned, or has no star record, counts as one star.
    starTxt->text(owned && hero_->star ? gettext("x") + std::to_string(hero_->star->star) : gettext("x1"));
    isAction->visible(owned && PetTeamData::isActionInDefTeam(*hero_));
    runeAnalyze();
}

void RunePetIconPanel::runeAnalyze() {
    if (!hero_ || disposed()) return;
    // An empty analysis, as DUHeroIcon passes, means no hint, and a hero who is not owned is never
    // analysed.
    const HeroHint hint = analysis_ && isOwned(*hero_) ? analysis_(*hero_) : HeroHint::none;
    canWear->visible(hint != HeroHint::none);
    // The hint's number is the frame, 0 or 1; none is -1 and goes with a hidden mark.
    canWear->select(int(hint));
}

} // namespace zizod
