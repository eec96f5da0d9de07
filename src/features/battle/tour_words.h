#pragma once

#include "display/geometry.h"

namespace zizod {

class BattleScene;

/// Lets tours play cards, whatever is dealt: `lay` makes the best move by dragging, and `fight` goes on so to the end.
void addBattleTourWords();

/// Does the next thing that the best move takes, if the screen lets it. True when that was the last.
bool lay(BattleScene& scene);
void touch(Point at);
/// Drags a finger from one place on the stage to another.
void drag(Point from, Point to);

} // namespace zizod
