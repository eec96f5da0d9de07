#pragma once

#include "display/countdown.h"
#include "features/arena/contest/contest_opening.h"
#include "features/common/common_player_info.h"
#include "messages/battle_room.h"
#include "ui/window.h"

namespace zizod {

/// The player's room in the contest of eight: its bracket, the prize, and the time to the next matches. The currencies
/// that a won match has held back reach the bar after the opening, behind a champion's prize, or when it closes. The
/// shop, which the bar opens, leads back to it.
class ContestWin : public Window<UI10099> {
public:
    /// Without a room it asks for the player's. One that is open already takes the room.
    static void openWin(Ref<ContestRoomDto> room = {});

    explicit ContestWin(Ref<ContestRoomDto> room);

    void update(Ref<ContestRoomDto> room);
    /// Asks for the room. A player whom the server no longer counts in is led to the hub.
    void refresh();
    /// The same after a new login, when a lost room is no fault of his: he hears of no refusal.
    void resume();

private:
    void build() override;
    void roomChanged(const BattleRoomNotify& change);
    void showTitle();
    void showTime(int secondsLeft);
    void showPrize();
    void openingEnded();
    void giveUp();
    void leave();
    void toHub();

    Ref<ContestRoomDto> room_;
    Ref<CommonPlayerInfo> bar_;
    Ref<Bracket> bracket_;
    Ref<ContestOpening> opening_;
    Countdown countdown_;
};

} // namespace zizod
