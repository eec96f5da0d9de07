/*
 * Holds the ways into the arena that other features call, to enter a mode or to come back from a
 * battle. Those through the hub check a gate first, open PkWin and do the rest in its callback,
 * once the hub exists. The return to the contest also tells ContestCall with wayEnds when the way
 * stops short. The bet rooms set TitleMatchData::toCity, which gotoBetPk reads later to choose
 * between city and hub.
 */
#include "features/arena/open_arena.h"

#include "connector/actions/bet_pvp_action.h"
#include "connector/actions/contest_action.h"
#include "connector/ask.h"
#include "features/arena/contest/bet_pk_win.h"
#include "features/arena/contest/contest_call.h"
#include "features/arena/contest/contest_doors.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_modes.h"
#include "features/arena/hub/pk_win.h"
#include "features/arena/ladder/challenge_win_ii.h"
#include "features/arena/ranked/title_match_win.h"
#include "features/arena/room/morra_win.h"
#include "features/arena/room/pk_friend_invite_win.h"
#include "features/arena/room/pk_invite_win.h"
#include "features/arena/room/pvp_arena_wait_win.h"
#include "features/city/open_city.h"
#include "shell/on.h"
#include "ui/notice.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

/// A player who comes from a battle and is turned away gets to the city at least.
bool admitted(PkMode mode) {
    if (gateOf(mode).admits()) return true;
    if (Scenes::inBattle()) Scenes::showCity();
    return false;
}

void goOnToContest(PkWin& hub) {
    const bool open = EventTime::isOpen(PkMode::contest);
    // The way ends here unless the contest is open and the player has entered. An open contest
    // still leads on to enterContest, which has the tickets for the others.
    if (!open || !TitleMatchData::contestDto()->enter) ContestCall::wayEnds();
    open ? hub.enterContest() : red("8人争霸赛已结束！");
}

} // namespace

void openRivalLadder() {
    if (ladderGate.admits()) ChallengeWinII::open();
}

void openPk(PkMode mode) {
    if (admitted(mode)) PkWin::open([mode](PkWin& hub) { hub.goOnTo(mode); });
}

bool openPkUnlock(int function) {
    if (!pkGate.admits()) return false;
    PkWin::open({}, function);
    return true;
}

void openTournament() { TitleMatchWin::openTitleMatch(); }

void openPkInvitations() { openWindow<PkInviteWin>(); }

void gotoTitleMatch(bool lifeLost) {
    if (!admitted(PkMode::any)) return;
    const auto goOn = [lifeLost] {
        // Asked only once the data has come, so a tournament that closes meanwhile gets the
        // message.
        EventTime::isOpen(PkMode::tournament) ? TitleMatchWin::openTitleMatch(lifeLost) : red("锦标赛已结束！");
    };
    PkWin::open([goOn](PkWin& hub) { TitleMatchData::requestTitleMatch(Callback<>(hub.scope(), goOn)); });
}

void gotoContest() {
    if (!admitted(PkMode::any)) return ContestCall::wayEnds();
    TitleMatchData::openedPk(true);
    ask(ContestAction::contestInfo(), "8人争霸")
        .apply([](ContestDto& contest) { TitleMatchData::contestDto(&contest); })
        .then(Scenes::stay(),
              [] {
                  leaveWaitingRoom();
                  PkWin::open(goOnToContest);
              })
        .failed(Scenes::stay(), [] {
            ContestCall::wayEnds();
            // After a battle the hub is opened even so, or the player would be left in the battle
            // scene; elsewhere he stays where he is.
            if (Scenes::inBattle()) PkWin::open();
        });
}

void gotoBetPk(bool won, int diamondsWon) {
    // A bet that was called off has a winner, and no prize.
    const bool paid = won && diamondsWon > 0;
    // joinBetRoom sets this flag and openBetRoom clears it, so a guest returns to the city and a
    // host to the bets in the hub.
    if (TitleMatchData::toCity()) {
        const auto showPrize = [=] {
            if (paid) flyDiamondsIntoCity(diamondsWon);
        };
        return Scenes::showCityThen(showPrize);
    }
    if (!admitted(PkMode::any)) return;
    PkWin::open([=](PkWin& hub) {
        // This comes first, because the window looked up next has to be open by then.
        openStakes(PkMode::bet);
        if (paid)
            openedWindow<BetPkWin>()->whenShown([bar = hub.bar(), diamondsWon] { bar->flyInDiamonds(diamondsWon); });
    });
}

void checkContestEnter() { ContestCall::repeat(); }

void openContestRoom(Ref<ContestRoomDto> room) {
    // Neither the tickets nor the hub need be open, hence the checks. Both are closed before the
    // bracket appears in their place.
    if (const auto tickets = openedWindow<BetPkWin>()) tickets->close();
    if (const auto hub = openedWindow<PkWin>()) hub->close();
    openContestBracket(std::move(room));
    TitleMatchData::requestContest({}, true);
}

void openBetRoom(Ref<BattleRoomDto> room, int stake) {
    TitleMatchData::toCity(false);
    PvpArenaWaitWin::openPvpWait({WaitOrigin::betHost, stake}, std::move(room));
}

void joinBetRoom(Ref<InviteBattleNotify> invitation, std::string lineUp) {
    TitleMatchData::toCity(true);
    PvpArenaWaitWin::openPvpWait({WaitOrigin::betGuest}, PvpArenaWaitWin::ownRoom(invitation->roomId))
        ->accept(invitation->sender->id, BetPvpAction::joinRoom(invitation->roomId, lineUp), "加入Pk精英賽");
}

void openFriendPicker(SendInvitation send, int lowestLevel, int lowestVipLevel) {
    PkFriendInviteWin::openPkFriend(std::move(send), lowestLevel, lowestVipLevel);
}

} // namespace zizod
