#pragma once

#include "display/countdown.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "views/ui10098.h"

namespace zizod {

/// Rock, paper, scissors for the first move of a duel: five seconds to choose, then both hands, and the battle or
/// another try.
class MorraWin : public Window<UI10098> {
public:
    /// The origin goes back to the waiting room when the opponent leaves.
    explicit MorraWin(WaitOrigin origin = {});

    void leave();

private:
    void build() override;
    void letChoose();
    void sendHand();
    void offerToLeave();
    void showResult(const Ref<MoraResultNotify>& result);
    void roomChanged(const BattleRoomNotify& change);

    const WaitOrigin origin_;
    Countdown countdown_;
    Scope step_; ///< Of choosing, of waiting for the result, or of showing it.
    bool decided_ = false;
};

/// For a player who is called away: he waits for nobody any more, and chooses no hand.
void leaveWaitingRoom();

} // namespace zizod
