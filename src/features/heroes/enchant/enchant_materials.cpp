/*
 * Keeps the player's choice of enchanting materials as counts by pack id, next to the tiles that
 * show them. Taps go through choose, which alters the count, redraws the tile and tells the owner
 * by changed_. followBackpack and dropChoice don't call changed_, so their caller has to refresh
 * whatever depends on the experience.
 */
#include "features/heroes/enchant/enchant_materials.h"

#include "controls/tap.h"
#include "game/data/back_pack_data_model.h"
#include "rules/enchanting.h"
#include "shell/gettext.h"
#include "shell/sound_manager.h"
#include "ui/icon.h"

namespace zizod {

void PlusItemIconPanel::update(const Ref<PackUnitDto>& stack, int selectCount) {
    name("material" + std::to_string(stack->staticId));
    if (const auto control = as<IconControl>(showIcon(icon, stack, {.number = true})->control()))
        control->parts.num->text(std::to_string(selectCount) + gettext("/") + std::to_string(stack->count));
    remove->visible(selectCount > 0);
}

EnchantMaterials::EnchantMaterials(Ref<List> list, std::function<bool()> takesMore, std::function<void()> changed)
    : tiles_(list,
             {.kind = Flow::tiles, .lines = 5, .gapX = 8, .gapY = 2, .left = 12, .top = 5, .across = Side::middle},
             &PackUnitDto::packId, [this](auto& tile, auto& stack) { fillTile(*tile, stack); }),
      takesMore_(std::move(takesMore)), changed_(std::move(changed)) {}

void EnchantMaterials::fill() {
    if (!std::exchange(filled_, true)) tiles_.show(BackPackDataModel::getAdditional());
}

void EnchantMaterials::followBackpack() {
    // Walks over a copy, because drop takes records out of the list during the loop.
    for (const auto& before : std::vector(tiles_.records())) {
        const auto now = BackPackDataModel::getPackUnitDto(before->packId);
        // A choice that the stack no longer covers is dropped whole, not cut down: with 5 chosen
        // and 3 left, it becomes 0. This comes before the tile's update, so that the tile shows
        // the new count.
        if (!now || now->count < countOf(*now)) chosen_.erase(before->packId);
        now ? tiles_.update(now) : tiles_.drop(before->packId);
    }
}

void EnchantMaterials::dropChoice() {
    chosen_.clear();
    tiles_.refresh();
}

double EnchantMaterials::experience() const {
    double sum = 0;
    for (const auto& stack : tiles_.records()) sum += double(countOf(*stack)) * runeExperience(stack);
    return sum;
}

int EnchantMaterials::countOf(const PackUnitDto& stack) const {
    const auto found = chosen_.find(stack.packId);
    return found == chosen_.end() ? 0 : found->second;
}

void EnchantMaterials::fillTile(PlusItemIconPanel& tile, const Ref<PackUnitDto>& stack) {
    tile.update(stack, countOf(*stack));
    tap(tile.remove, [this, stack] { choose(stack, -1); });
    tap(tile.icon, [this, stack] {
        if (takesMore_()) choose(stack, 1);
    });
}

void EnchantMaterials::choose(const Ref<PackUnitDto>& stack, int more) {
    const int count = countOf(*stack) + more;
    if (count < 0 || count > stack->count) return;
    chosen_[stack->packId] = count;
    // No zero stays in the map, so an empty map means that nothing is chosen.
    if (count == 0) chosen_.erase(stack->packId);
    SoundManager::addEffectMusic(more > 0 ? SoundStaticFinal::RUNE_SELECT : SoundStaticFinal::RUNE_EXP);
    tiles_.update(stack);
    changed_();
}

} // namespace zizod
