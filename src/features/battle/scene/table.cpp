/*
 * Adds to a plain row of cards what only the table has: seals on banned cells, four markers for a
 * suggested move, and the rectangles that divide table and stage. Bans are read from the scene's
 * record at each call, but the seals are drawn only by refreshBanTablePos(), which must therefore
 * run after `banPoint` has changed. The rectangles are worked out from the cells and the current
 * stage at each call.
 */
#include "features/battle/scene/table.h"

#include "features/battle/scene/battle_scene.h"
#include "rules/battle_utils.h"
#include "shell/layers.h"
#include "shell/sound_static_final.h"

#include <algorithm>

namespace zizod {

// The order of the markers counts: setPairLinePos() uses the first two for hand slots and the last
// two for cells.
Table::Table(BattleScene& scene)
    : CardRow(scene, CardKind::table, *scene.ui().tablePos, CELLS), hints_{scene.ui().pairLinePos0,
                                                                           scene.ui().pairLinePos1,
                                                                           scene.ui().pairLinePos2,
                                                                           scene.ui().pairLinePos3} {
    seals_->name("seals");
    scene.ui().tablePos->add(seals_);
}

bool Table::banned(int cell) const { return std::ranges::count(scene_.data()->banPoint, cell) > 0; }

void Table::refreshBanTablePos() {
    // Old seals go first, so repeated calls don't pile them up.
    seals_->removeAll(true);
    for (int cell = 0; cell < CELLS; ++cell)
        if (const auto seal = banned(cell) ? addEffect(seals_, "TableZizodBanPos") : nullptr)
            seal->place(getPos(cell)->x() + design(3), getPos(cell)->y() + design(4));
}

std::vector<Rect> Table::innerRowAreas() const {
    std::vector<Rect> rows = rowAreas();
    // Drops the outer two of the five rows. The heights stay those of rowAreas(), already
    // stretched to the next row; only left edge and width are then narrowed to the inner cells.
    rows = {rows.begin() + 1, rows.end() - 1};
    for (Rect& row : rows) row = {innerArea().x, row.y, innerArea().width, row.height};
    return rows;
}

std::vector<Rect> Table::rowAreas() const {
    std::vector<Rect> rows;
    // `first` runs through 0, 5, 10, 15 and 20; the second row, for instance, spans cells 5 to 9.
    for (int first = 0; first < CELLS; first += SIDE) rows.push_back(getRectangle(first, first + SIDE - 1));
    // Edge to edge: a gap would stay bright, and an overlap would be dimmed twice.
    for (size_t row = 1; row < rows.size(); ++row) rows[row - 1].height = rows[row].y - rows[row - 1].y;
    return rows;
}

// Ends exactly where band() begins, as bandBelow() begins where that ends, so the three neither
// overlap nor leave a gap.
Rect Table::bandAbove() const {
    const Rect stage = scene_.stageRect();
    return {stage.x, stage.y, stage.width, area().y - stage.y};
}

Rect Table::band() const {
    const Rect stage = scene_.stageRect();
    return {stage.x, area().y, stage.width, area().height};
}

Rect Table::bandBelow() const {
    const Rect stage = scene_.stageRect();
    return {stage.x, area().bottom(), stage.width, stage.bottom() - area().bottom()};
}

void Table::setPairLinePos(const PairLineData& move) {
    for (size_t index = 0; index < hints_.size(); ++index) {
        // The index must be resolved by the row that owns it: 3 is a slot in the hand but a cell
        // on the table.
        const CardRow& row = scene_.row(index < 2 ? CardKind::my : CardKind::table);
        const Point at = row.getLocalPos(move.posIndex[index]);
        hints_[index]->place(at.x, at.y);
        showPlaying(hints_[index]);
    }
}

void Table::clearPairLinePos() { std::ranges::for_each(hints_, hideStopped); }

// Hands out the scene's own list, not a copy, so a change made through it is a change of the
// record.
Cards& Table::record() const { return scene_.data()->tablePokers; }

const char* Table::dealingSound(int) const { return SoundStaticFinal::COMMON_CARD_MOVE; }

bool Table::pickable(int cell) const { return BattleUtils::isInnerCell(cell); }

} // namespace zizod
