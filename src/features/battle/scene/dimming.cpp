/*
 * Lays dark masks into the sprite that holds the cards and remembers them in `masks_` until
 * `clearMask` disposes them. Since cards and masks are siblings, adding a card again after a mask
 * raises it out of the dark, and `showLinesMask` relies on that order.
 */
#include "features/battle/scene/dimming.h"

#include "display/quad.h"
#include "features/battle/scene/battle_scene.h"
#include "features/common/masks.h"
#include "rules/battle_utils.h"

namespace zizod {
namespace {

constexpr uint32_t black = 0;
constexpr double darkness = 0.8, veilDarkness = 0.5;

} // namespace

Ref<Container> Dimming::showMask(const std::vector<Rect>& areas, const std::vector<std::optional<Rect>>& holes) {
    const auto mask = make<GridsMask>(black, darkness);
    mask->show(scene_.zizodSprite, areas, holes);
    return masks_.emplace_back(mask);
}

Ref<Container> Dimming::showTableMask(const std::vector<int>& openCells) {
    std::vector<std::vector<int>> columns(Table::SIDE);
    // The outer index is the row, the stored number the column: with a side of 5, cell 13 goes
    // into row 2 as column 3. Cells off the table are passed over.
    for (const int cell : openCells)
        if (scene_.table().has(cell)) columns[cell / Table::SIDE].push_back(cell % Table::SIDE);
    const auto mask = make<UnitGridsMask>(Table::SIDE, Table::SIDE, black, darkness);
    mask->show(scene_.zizodSprite, scene_.table().rowAreas(), columns);
    return masks_.emplace_back(mask);
}

void Dimming::showLinesMask(const std::vector<int>& lines) {
    clearMask();
    showMask({scene_.stageRect()});
    for (const int line : lines)
        if (size_t(line) < BattleUtils::POKERS_LINE.size())
            for (const int cell : BattleUtils::POKERS_LINE[line]) scene_.zizodSprite->add(scene_.table().at(cell));
}

void Dimming::clearMask(const Ref<Container>& mask) {
    // Only masks from this list are disposed. The sweep below also forgets those that were
    // disposed elsewhere.
    for (const auto& shown : masks_)
        if (!mask || shown == mask) shown->dispose();
    std::erase_if(masks_, [](const auto& shown) { return shown->disposed(); });
    scene_.ui().pairPointPos->visible(false);
}

Ref<DisplayObject> BattleSF::defaultMask(Rect area) {
    const auto veil = make<Quad>(area.width, area.height, black);
    veil->place(area.x, area.y);
    veil->alpha(veilDarkness);
    return veil;
}

} // namespace zizod
