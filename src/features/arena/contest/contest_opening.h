#pragma once

#include "features/arena/contest/bracket.h"

namespace zizod {

/// Shows the player where he sits: his figure steps forward, turns into a light, and that drops onto his seat.
class ContestOpening : public Container {
public:
    /// It plays in the coordinates of the full screen that holds it. `mask` keeps all touches away until the end.
    ContestOpening(Ref<Bracket> bracket, Ref<DisplayObject> mask, std::function<void()> ended);

private:
    void vanish(const Ref<DisplayObject>& figure);
    void drop();
    void land();
    void end();
    Point seatPlace() const;

    const Ref<Bracket> bracket_;
    const Ref<DisplayObject> mask_;
    const std::function<void()> ended_;
};

/// Lets a halo light up round the player's own head.
void markOwnSeat(const Bracket& bracket);

} // namespace zizod
