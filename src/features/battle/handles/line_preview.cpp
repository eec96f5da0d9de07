/*
 * Shows the line that a card on a cell opens, with masks, a marker at the other end and prompts on
 * the hand. `show` draws them, `hover` draws them anew when the held card comes over another cell,
 * and `end` takes masks and prompts away. `cell_` remembers the cell drawn last, so that outside
 * the tutorial a card held still causes no work.
 */
#include "features/battle/handles/line_preview.h"

#include "features/battle/scene/battle_scene.h"
#include "rules/battle_utils.h"

namespace zizod {

void LinePreview::show(const Ref<ZizodPanel>& card, int cell) {
    cell_ = cell;
    // Comes first, because it clears the masks and would take the one on the enemy's hand with it.
    findLineShowMask(cell);
    scene_.masks().showMask({scene_.anti().hand().area()});
    cardTypePrompt(card, cell);
}

void LinePreview::hover(const Ref<ZizodPanel>& card, int cell) {
    if (scene_.taught())
        cardTypePrompt(card, cell);
    else if (cell != cell_)
        show(card, cell);
}

void LinePreview::end() {
    if (!scene_.taught()) clearMask();
    clearCardTypePrompt();
}

void LinePreview::mark(const Ref<DisplayObject>& target, bool banned) {
    const auto marker = scene_.ui().checkedPos;
    marker->visible(bool(target));
    if (!target) return;
    const Point at = scene_.placeOf(*target);
    marker->place(at.x, at.y);
    marker->select(banned);
}

void LinePreview::findLineShowMask(int cell) {
    const int otherEnd = BattleUtils::findAnotherPairPoint(cell);
    // The cell is no end of a line, and the masks stay as they are.
    if (otherEnd < 0) return;
    const auto& line = BattleUtils::POKERS_LINE[BattleUtils::findPairPointLine(cell, otherEnd)];
    showPairLineMask({line.begin(), line.end()});
    const Point at = scene_.table().getLocalPos(otherEnd);
    scene_.ui().pairPointPos->place(at.x, at.y);
    scene_.ui().pairPointPos->visible(true);
}

void LinePreview::showPairLineMask(const std::vector<int>& cells) {
    scene_.masks().clearMask();
    scene_.masks().showTableMask(cells);
}

void LinePreview::clearMask() {
    // So that the next hover draws again, even over the same cell.
    cell_ = -1;
    scene_.masks().clearMask();
}

void LinePreview::cardTypePrompt(const Ref<ZizodPanel>& card, int cell) {
    const int otherEnd = BattleUtils::findAnotherPairPoint(cell);
    // Cleared before the check below, so that no old prompt remains when the other end is taken.
    clearCardTypePrompt();
    if (scene_.table().at(otherEnd)) return;
    for (const auto& other : scene_.my().hand().views())
        if (other && other != card && !other->lock())
            other->cardTypePrompt(BattleUtils::isPairLineType(scene_.data()->tablePokers, cell, card->zizodDto(),
                                                              otherEnd, other->zizodDto()));
}

void LinePreview::clearCardTypePrompt() {
    for (const auto& card : scene_.my().hand().views())
        if (card) card->cardTypePrompt(0);
}

} // namespace zizod
