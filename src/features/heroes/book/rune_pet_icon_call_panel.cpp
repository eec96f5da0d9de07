/*
 * Turns one book record into the look of a hero tile. Each call of setData sorts the record into
 * locked, owned or wanted, and the picture, greying, name and fragment bar all follow from that.
 * The bar control wraps the view's own expBar for the tile's whole life and is disposed with it.
 */
#include "features/heroes/book/rune_pet_icon_call_panel.h"

#include "controls/button_looks.h"
#include "shell/assets.h"
#include "shell/gettext.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr int LOCKED_PICTURE = 0;

// Numbers count from 1, displays from 0. With five displays, 7 is held to 5 and selects index 4,
// while 0 selects index 0. The group must not be empty, or the clamp's bounds would cross.
void selectOrLast(DisplayGroup& group, int number) {
    group.select(std::clamp<int>(number, 1, std::ssize(group.displays())) - 1);
}

} // namespace

RunePetIconCallPanel::RunePetIconCallPanel(Ref<PetbookVO> entry) : bar_(make<ExpBarControl>(expBar)) {
    name("RunePetIconCallPanel");
    bar_->maxLabelFactory = [] { return gettext("可召唤"); };
    bar_->value(0, 1, {.needMove = false});
    setData(std::move(entry));
}

void RunePetIconCallPanel::setData(Ref<PetbookVO> entry) {
    if (!entry || !entry->pet || disposed()) return;
    entry_ = std::move(entry);
    const PetDto& hero = *entry_->pet;
    // Locked outranks owned: a locked entry is never wanted, whatever isHave says.
    const bool locked = entry_->isLocked(), wanted = !entry_->isHave && !locked;
    const int quality = hero.quality ? hero.quality->quality : 1;

    selectOrLast(*icon->scoreMc, hero.score);
    selectOrLast(*icon->scoreBg, quality);
    selectOrLast(*icon->type, quality);
    for (const auto& frame : {icon->type, icon->scoreBg}) showGrey(*frame, wanted);
    showScore(rated_ && !locked);
    icon->icon->src(Assets::getHeroIconPath(locked ? LOCKED_PICTURE : hero.icon, true, wanted));

    nameTxt->visible(!wanted);
    nameTxt->text(locked ? gettext("{0}级解锁", hero.limitPlayerGrade) : hero.name);
    notCalltupName->visible(wanted);
    notCalltupName->nameTxt->text(hero.name);
    expBar->visible(wanted && !hero.scrapUse.empty());
    if (expBar->visible()) showFragments();
}

void RunePetIconCallPanel::showFragments() {
    // A hero who can be called gets a full bar, whatever the two counts are.
    if (entry_->canCall())
        bar_->value(1, 1, {.reset = true});
    else
        bar_->value(entry_->haveNeedItem, entry_->needCount, {.reset = true});
}

void RunePetIconCallPanel::hideScore() { showScore(rated_ = false); }

void RunePetIconCallPanel::showScore(bool shown) {
    icon->scoreMc->visible(shown);
    icon->scoreBg->visible(shown);
}

void RunePetIconCallPanel::onDispose() {
    bar_->dispose();
    UI101_L_hero_CallheroIcon::onDispose();
}

} // namespace zizod
