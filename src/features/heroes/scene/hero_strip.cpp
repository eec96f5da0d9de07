/*
 * Keeps the row of hero tiles and two ids that `fill` reads for each tile: the framed hero and the
 * one popping up. `appear` adds the first tiles one at a time through `addNext`, then shows the
 * whole list and reports completion. After that `refresh` renews records, while `pick` moves the
 * selection and `mark` settles it.
 */
#include "features/heroes/scene/hero_strip.h"

#include "display/tween.h"
#include "game/data/pet_team_data.h"
#include "game/data/pet_util.h"

namespace zizod {
namespace {

constexpr size_t APPEAR_MAX = 4;
constexpr double GROWTH_SECONDS = 0.1;

} // namespace

HeroStrip::HeroStrip(Ref<List> list) : list_(std::move(list)) {
    tiles_ = {list_, {.kind = Flow::row, .gapX = -25, .left = 5}, &PetDto::packId, [this](auto& tile, auto& hero) {
                  fill(*tile, hero);
              }};
}

void HeroStrip::appear(std::function<void()> complete) {
    opening_ = PetUtil::getPetListAndSort();
    complete_ = std::move(complete);
    addNext();
}

void HeroStrip::addNext() {
    const size_t shown = tiles_.records().size();
    // The number of tiles so far is the index of the next hero. With seven heroes, four pop up 0.1
    // seconds apart and then the full list is shown at once.
    if (shown < std::min(opening_.size(), APPEAR_MAX)) {
        // Set before the tile is added, since `fill` recognises the tile to animate by this id and
        // then clears it.
        growing_ = opening_[shown]->packId;
        tiles_.add(opening_[shown]);
        after(list_->scope(), GROWTH_SECONDS, [this] { addNext(); });
        return;
    }
    growing_.clear();
    tiles_.show(std::exchange(opening_, {}));
    // The zero delay keeps the callback out of the call to `appear`, even for an empty roster.
    after(list_->scope(), 0, std::exchange(complete_, nullptr));
}

void HeroStrip::fill(RunePetIconPanel& tile, const Ref<PetDto>& hero) {
    tile.update(hero);
    tile.isSelected(hero->packId == marked_);
    if (hero->packId != growing_) return;
    growing_.clear();
    tile.icon->alignPivot(true);
    tile.icon->scale(0.2);
    tween(tile.scope(), tile.icon, GROWTH_SECONDS, Ease::easeOut).scaleTo(1, 1);
}

void HeroStrip::refresh() {
    // Only updates and adds: tiles are not removed, and new heroes are not sorted in.
    for (const auto& hero : PetTeamData::AllPetsList()) {
        const bool listed = std::ranges::count(tiles_.records(), hero->packId, &PetDto::packId) > 0;
        listed ? tiles_.update(hero) : tiles_.add(hero);
    }
}

bool HeroStrip::pick(const std::function<bool(const PetDto&)>& fits) {
    const auto& heroes = tiles_.records();
    const auto found = std::ranges::find_if(heroes, [&](const auto& hero) { return fits(*hero); });
    if (found == heroes.end()) return false;
    list_->stopScrolling();
    list_->selectedIndex(found - heroes.begin());
    list_->scrollToRow(found - heroes.begin());
    return true;
}

void HeroStrip::mark(const std::string& packId) {
    // The old tile is found by the old id, so this must run before `marked_` changes. Either id
    // may have no tile.
    if (const auto former = tiles_.row(marked_)) former->isSelected(false);
    marked_ = packId;
    if (const auto tile = tiles_.row(marked_)) tile->isSelected(true);
    tiles_.select(marked_);
}

} // namespace zizod
