#pragma once

#include "features/battle/scene/zizod_panel.h"

/// How a card is laid down. Places are those of the card's parent; a card takes no touches while it moves, and `done`
/// never comes when it is disposed or laid elsewhere meanwhile.
namespace zizod::BattleSF {

/// Puts the card, enlarged about its middle, over the place whose corner is `at`, and above its siblings.
void moveDropZizodPos(const Ref<ZizodPanel>& card, Point at, double scale, bool tweened = false,
                      std::function<void()> done = {});
/// Lets an enlarged card fall to its normal size, with a flash and a ripple.
void dropZizod(const Ref<ZizodPanel>& card, std::function<void()> done = {});

/// The cell or slot whose middle is nearest to the card's, within half a card's diagonal. Some may be missing.
Ref<DisplayObject> distanceDetection(const ZizodPanel& card, const std::vector<Ref<DisplayObject>>& targets);

} // namespace zizod::BattleSF
