#pragma once

#include "display/countdown.h"
#include "features/battle/scene/battle_sf.h"

namespace zizod {

class BattleScene;

/// The two waits of a real-time battle, of which one runs at a time: the seconds of a turn beside the hand that has to
/// move, and those that a lost opponent has to come back, over the whole screen.
class TurnClock {
public:
    TurnClock(BattleScene& scene, Scope& owner) : scene_(scene), owner_(owner) {}

    void countTurn(Who mover, int seconds);
    void stopTurn();
    /// Its notice stays when the time is over.
    void countAbsence(int seconds);
    void stop();

private:
    void showTurn(Who mover, int left);

    BattleScene& scene_;
    Scope& owner_;
    Countdown turn_, absence_;
};

} // namespace zizod
