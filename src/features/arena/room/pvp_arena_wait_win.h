#pragma once

#include "connector/request.h"
#include "messages/battle_room.h"
#include "ui/window.h"
#include "views/ui10097.h"

#include <array>

namespace zizod {

class Alert;

/// How the player has come to wait for an opponent.
struct WaitOrigin {
    enum Type { none, tournament, ranked, invitation, betHost, betGuest };

    Type type = none;
    int stake = 0;
    /// Queues again after a search in vain; without it the player can only leave then.
    std::function<void()> searchAgain = {};
};

/// The two seats of a duel while the player waits. It hands over to the hand game, or to the battle.
class PvpArenaWaitWin : public Window<UI10097> {
public:
    /// In place of one that is open. Without a room the player sits alone in one that has no number yet.
    static Ref<PvpArenaWaitWin> openPvpWait(WaitOrigin origin, Ref<BattleRoomDto> room = {});
    static Ref<BattleRoomDto> ownRoom(int roomId = -1);

    PvpArenaWaitWin(WaitOrigin origin, Ref<BattleRoomDto> room);

    /// Once it is shown, accepts an invitation to this room with that request, or closes if that fails.
    void accept(const std::string& senderId, const Request<GeneralResponse>& request, const std::string& loadingText);
    /// Gives the place back, and closes once the server has taken that.
    void leave();

private:
    void build() override;
    void placeButtons(bool mayInvite);
    void showRoom();
    void showSeat(int seat, const Ref<BattleRoomPlayerDto>& player);
    void roomChanged(const BattleRoomNotify& change);
    void searchTimedOut();
    void inviteFriends();
    void inviteWorld();
    void keepQuestion(const Ref<Alert>& box);

    const WaitOrigin origin_;
    Ref<BattleRoomDto> room_;
    std::array<Scope, 2> seated_;
    Task handOver_, question_;
};

/// Tells the player when a room has been closed, and answers whether it has.
bool tellOfClosing(const BattleRoomNotify& change);
/// Enters a battle that a push has brought, unless one is shown or on its way.
void enterPushedBattle(Ref<AbstractBattleDto> battle);

} // namespace zizod
