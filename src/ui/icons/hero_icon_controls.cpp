/*
 * Fills the parts of hero icons from four kinds of record. Each data method casts the record to
 * its own kind and leaves the icon as it was when that fails. The variants for book and lineup
 * entries unwrap the hero and hand it to PetIconControl::data, then adjust the marks; the one for
 * battle units calls showRanks directly.
 */
#include "ui/icons/hero_icon_controls.h"

#include "controls/button_looks.h"
#include "messages/battle.h"
#include "shell/assets.h"

namespace zizod {
namespace {

constexpr int QUALITY_WHEN_UNTOLD = 3;
constexpr int PLACEHOLDER_PICTURE = 1;

} // namespace

PetIconControl::PetIconControl(const Ref<DisplayObject>& view) : IconControl(view) { PetIconControl::hideNum(); }

void PetIconControl::data(const Ref<Counted>& record) {
    const auto hero = as<PetDto>(record);
    if (!hero) return;
    title = hero->name;
    showRanks(hero->quality ? hero->quality->quality : QUALITY_WHEN_UNTOLD, hero->score, hero->grade);
    parts.icon->src(getIcon(*hero));
}

void PetIconControl::hideNum() {
    IconControl::hideNum();
    parts.numBg->visible(false);
}

void PetIconControl::showNum() {
    IconControl::showNum();
    showNumBg();
}

Ref<Texture> PetIconControl::getIcon(const PetDto& hero) const { return Assets::getHeroIconPath(hero.icon); }

void PetIconControl::showRanks(int quality, int score, int grade) {
    // Qualities count from 1 and pictures from 0. With five pictures, quality 3 gives 2 and
    // quality 7 gives 4, while 0 or less gives -1, which is no picture's index.
    const int frame = std::clamp(quality, 0, int(parts.type->displays().size())) - 1;
    parts.type->select(frame);
    parts.quality->select(frame);
    parts.scoreMc->select(std::max(score, 0) - 1);
    parts.num->text("LV." + std::to_string(grade));
}

void PetIconControl::showMarks(bool shown) {
    parts.scoreMc->visible(shown);
    parts.quality->visible(shown);
}

void NotHasPetIconControl::data(const Ref<Counted>& record) {
    const auto entry = as<PetbookVO>(record);
    if (!entry || !entry->pet) return;
    entry_ = entry;
    // entry_ and locked_ are set before the picture is chosen, because getIcon reads both.
    const bool wasLocked = std::exchange(locked_, !entry->isOpened());
    PetIconControl::data(entry->pet);
    // Grey marks a hero that is open but not owned; a locked one shows the placeholder instead.
    showGrey(*parts.type, !locked_ && !entry_->isHave);
    // An entry that was open and still is leaves the marks alone; they come back only after a
    // locked one.
    if (locked_ || wasLocked) showMarks(!locked_);
}

void NotHasPetIconControl::isHas(bool owned) {
    if (!entry_) return;
    // Writes into the record itself, so others that hold the same entry see the change.
    entry_->isHave = owned;
    data(entry_);
}

Ref<Texture> NotHasPetIconControl::getIcon(const PetDto& hero) const {
    return locked_ ? Assets::getHeroIconPath(PLACEHOLDER_PICTURE)
                   : Assets::getHeroIconPath(hero.icon, false, !entry_->isHave);
}

void LineupPetVOControl::data(const Ref<Counted>& record) {
    const auto entry = as<LineupPetVO>(record);
    if (!entry) return;
    PetIconControl::data(entry->pet);
    // Touches the marks only when hasScore differs from the last entry's.
    if (std::exchange(rated_, entry->hasScore) != entry->hasScore) showMarks(rated_);
}

void BattleUnitIconControl::data(const Ref<Counted>& record) {
    const auto unit = as<BattleMemberUnitDto>(record);
    if (!unit) return;
    title = unit->name;
    showRanks(unit->quality, unit->score, unit->grade);
    showPicture(unit->icon);
}

} // namespace zizod
