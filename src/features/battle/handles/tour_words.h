#pragma once

namespace zizod {

/// Lets tours play cards, whatever is dealt: `lay` makes the best move by dragging, and `fight` goes on so to the end.
void addBattleTourWords();

} // namespace zizod
