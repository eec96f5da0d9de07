/*
 * Searches the player's possible moves and pulses the pass button while there are none. The hint
 * works between `countDownStart` and `hidePairLineTip`; nothing here watches the cards, so
 * `upDataPairLineTip` has to be called after a change.
 */
#include "features/battle/handles/placement_hint.h"

#include "features/battle/scene/battle_scene.h"
#include "rules/battle_utils.h"

#include <algorithm>

namespace zizod {

void PlacementHint::countDownStart() {
    on_ = true;
    upDataPairLineTip();
}

void PlacementHint::hidePairLineTip() {
    on_ = false;
    scene_.table().clearPairLinePos();
    hideStopped(scene_.passUseEffect);
}

void PlacementHint::upDataPairLineTip() {
    if (!on_ || !scene_.ui().passBtn->visible()) return;
    if (findAllPairLineData().empty())
        showPlaying(scene_.passUseEffect);
    else
        hideStopped(scene_.passUseEffect);
}

void PlacementHint::hideMarkers() {
    if (on_) scene_.table().clearPairLinePos();
}

std::vector<PairLineData> PlacementHint::findAllPairLineData() const {
    Cards hand;
    // A missing or locked card leaves a null, so that an index into `hand` stays the slot number
    // that HAND_POINT gives.
    for (const auto& card : scene_.my().hand().views())
        hand.push_back(card && !card->lock() ? card->zizodDto() : nullptr);
    const Cards& table = scene_.data()->tablePokers;

    std::vector<PairLineData> moves;
    for (const auto [pairPoint, handPair] : BattleUtils::findCanPairLine(table, hand)) {
        const auto [slot1, slot2] = BattleUtils::HAND_POINT[handPair];
        const auto [cell1, cell2] = BattleUtils::PAIR_POINT[pairPoint];
        if (scene_.table().banned(cell1) || scene_.table().banned(cell2)) continue;
        moves.push_back(
            {BattleUtils::isPairLineType(table, cell1, hand[slot1], cell2, hand[slot2]), {slot1, slot2, cell1, cell2}});
    }
    // Types 2, 5, 2 become 5, 2, 2, with the two equal ones in the order found.
    std::ranges::stable_sort(moves, std::greater(), &PairLineData::type);
    return moves;
}

} // namespace zizod
