#pragma once

#include "features/battle/scene/zizod_panel.h"

namespace zizod {

class BattleScene;

/// Shows what a first card on a cell leads to: its line stays bright, the other end is marked, and under each other
/// card of the hand stands the hand type that it would make there.
class LinePreview {
public:
    explicit LinePreview(BattleScene& scene) : scene_(scene) {}

    /// For a card that lies there.
    void show(const Ref<ZizodPanel>& card, int cell);
    /// For a card that is held over it, and when it is held elsewhere. These two leave the tutorial's masks alone.
    void hover(const Ref<ZizodPanel>& card, int cell);
    void end();
    /// Marks the cell or slot that would take the held card; without one the marker goes.
    void mark(const Ref<DisplayObject>& target, bool banned);

    /// In place of all other masks, darkens the table but for the cell's line, or for these cells.
    void findLineShowMask(int cell);
    void showPairLineMask(const std::vector<int>& cells);
    void clearMask();

    void cardTypePrompt(const Ref<ZizodPanel>& card, int cell);
    void clearCardTypePrompt();

private:
    BattleScene& scene_;
    int cell_ = -1;
};

} // namespace zizod
