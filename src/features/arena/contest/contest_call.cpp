/*
 * Decides when and how a player hears of his next contest match. roomChanged() calls at once if
 * neither a battle nor a loading screen is in the way; otherwise it stores the room in the
 * session, from where repeat() takes it later. battleStarts() skips the call and opens the match
 * itself.
 */
#include "features/arena/contest/contest_call.h"

#include "display/frame_clock.h"
#include "features/arena/contest/contest_enter_win.h"
#include "features/arena/contest/contest_win.h"
#include "features/arena/data/title_match_data.h"
#include "features/battle/open_battle.h"
#include "game/link/player_pushes.h"
#include "platform/loop.h"
#include "shell/session.h"
#include "ui/loading_tip.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

struct WaitingCall {
    Ref<ContestRoomDto> room;
};

struct LastMatch {
    std::string battleId;
};

/// The bracket shows the countdown itself, also to a player who is on his way there.
void call(int seconds) {
    if (!openedWindow<ContestWin>() && !TitleMatchData::openedPk()) ContestEnterWin::openContestEnter(seconds);
}

/// The result window then makes the call.
bool fights() { return Scenes::inBattle() || Scenes::sceneName() == Scenes::BATTLE; }

// Looks again through a timer of 0 for as long as the loading screen shows. It gives up once a
// battle has begun.
void callOnceLoaded() {
    if (fights()) return;
    if (!LoadingTip::showing()) return ContestCall::repeat();
    after(Session::scope(), 0, callOnceLoaded);
}

} // namespace

void ContestCall::roomChanged(const Ref<ContestRoomDto>& room) {
    if (room->countDown <= 0) return;
    if (!fights() && !LoadingTip::showing()) return call(room->countDown);
    Session::get<WaitingCall>().room = room;
    callOnceLoaded();
}

void ContestCall::battleStarts(const Ref<BattleStartNotify>& start) {
    const auto& battle = start->battleDto;
    const auto contest = TitleMatchData::contestDto();
    // Without a contest record the battle is let through; a record that says the player is no
    // longer entered stops it.
    if (!battle || battle->battleType != Pvp2BattleDto::Pvp2BattleType_Contest || (contest && !contest->enter)) return;
    // Stores the new id and compares it with the former one in a single step, so a second notice
    // of the same match is recognised.
    const bool repeated = std::exchange(Session::get<LastMatch>().battleId, battle->id) == battle->id;
    // Outside the battle scene even a repeated notice opens the match, which brings back a player
    // who isn't in it.
    if (Scenes::sceneName() != Scenes::BATTLE) return openBattle(battle);
    // The match has ended the battle on display, which no other takes the place of.
    if (!repeated) Scenes::showCityThen([battle] { openBattle(battle); });
}

void ContestCall::wayEnds() {
    TitleMatchData::openedPk(false);
    WealthNotifyProcessor::showNotify();
}

void ContestCall::loggedIn() {
    if (const auto bracket = openedWindow<ContestWin>()) bracket->resume();
}

void ContestCall::repeat() {
    const auto room = Session::get<WaitingCall>().room;
    if (!room) return;
    // The time since the room arrived is taken off its countdown. With 30 seconds received 12.5
    // seconds ago, 17500 ms are left and the call says 17. Less than a second makes no call, which
    // also retires a stored room that is out of date.
    const auto left = std::chrono::seconds(room->countDown) - (Loop::get().now() - room->received);
    if (left >= Ms(1000)) call(int(left.count() / 1000));
}

} // namespace zizod
