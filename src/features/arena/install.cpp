/*
 * Wires the arena into the game: server pushes are sent on as events or go into TitleMatchData,
 * and listeners on the game's scope answer the events. For PvpEvents the passOn and on calls
 * belong together: the first hand a push on, the second react to it here. Contest events go to
 * ContestCall, while a match or a hand-game result may start a battle directly.
 */
#include "features/install.h"

#include "features/arena/contest/contest_call.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/room/bet_invitation.h"
#include "features/arena/room/morra_win.h"
#include "features/chat/data/chat_event.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {

void installArena(Installer& game) {
    game.passOn(PvpEvents::TITLE_MATCH_MONSTER);
    game.passOn(PvpEvents::RANDOM_BATTLE_TIMEOUT);
    game.passOn(PvpEvents::BATTLE_ROOM_CHANGE);
    game.passOn(PvpEvents::MORA_RESULT);
    game.passOn(PvpEvents::BATTLE_START_NOTIFY);
    game.passOn(PvpEvents::INVITATION_REFUSED);
    game.passOn(PvpEvents::ROOM_NOTIFY);
    // contestDto is also called without an argument to read the record, so the lambda picks the
    // call that takes the push.
    game.onPush<ContestDto>([](auto push) { TitleMatchData::contestDto(push); });
    game.onPush<InviteBattleNotify>(TitleMatchData::addInvite);
    game.onPush<DeleteInviteBattleNotify>([](auto push) { TitleMatchData::deleteInvite(push->inviterId); });
    game.atLogin(TitleMatchData::forget);
    on(game.scope(), PvpEvents::INVITATION_REFUSED,
       [](const auto& refusal) { red("{0}拒绝了您的邀请", refusal->refuser); });
    // The server doesn't wait for a client that never got as far as the waiting room or the hand game.
    on(game.scope(), PvpEvents::TITLE_MATCH_MONSTER, [](const auto& match) {
        if (!openedWindow<PvpArenaWaitWin>()) enterPushedBattle(match->battle);
    });
    on(game.scope(), PvpEvents::MORA_RESULT, [](const auto& result) {
        // With the hand game open, no battle is entered from here.
        if (!openedWindow<MorraWin>()) enterPushedBattle(result->battleDto);
    });
    on(game.scope(), PvpEvents::ROOM_NOTIFY, ContestCall::roomChanged);
    on(game.scope(), PvpEvents::BATTLE_START_NOTIFY, ContestCall::battleStarts);
    on(game.scope(), Scenes::SWITCHOVER_COMPLETE, ContestCall::wayEnds);
    on(game.scope(), Scenes::CITY_FORGOTTEN, [] { TitleMatchData::openedPk(false); }); // It cuts the way short.
    game.atLogin(ContestCall::loggedIn);
    on(game.scope(), ChatEvent::BET_PK_FRIEND_INVITE, followBetInvitation);
}

} // namespace zizod
