#pragma once

#include "features/battle/scene/battle_sf.h"

namespace zizod {

class BattleScene;

/// Knows the moves that the player has. While it is on and he has none, the pass button pulses.
class PlacementHint {
public:
    explicit PlacementHint(BattleScene& scene) : scene_(scene) {}

    /// On as his turn begins, and off as it ends.
    void countDownStart();
    void hidePairLineTip();
    /// After a card has changed.
    void upDataPairLineTip();
    /// Takes away the markers with which the tutorial points at a move, if it is on.
    void hideMarkers();

    /// The best hand first.
    std::vector<PairLineData> findAllPairLineData() const;

private:
    BattleScene& scene_;
    bool on_ = false;
};

} // namespace zizod
