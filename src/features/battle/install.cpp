/*
 * Connects the battle to the game's pushes, events, login and hooks. A push about the opponent is
 * kept in the session's OpponentPresence and then posted as an event, in that order, so that a
 * listener can already read the new record. A kept exit is dropped when a duel begins and at
 * login.
 */
#include "features/install.h"

#include "features/arena/data/pvp_events.h"
#include "features/battle/data/battle_events.h"
#include "features/battle/handles/missed_end.h"
#include "features/battle/open_battle.h"
#include "features/battle/tour_words.h"
#include "shell/session.h"

namespace zizod {

namespace {

void opponentCameOrWent(Ref<BattleMembeInOutNotify> push) {
    Session::get<OpponentPresence>().battleMemberInOutNotify = push;
    post(BattleEvents::MEMBER_IN_OUT, push);
}

void memberLeft(Ref<BattleMemberExitNotify> push) {
    Session::get<OpponentPresence>().exit = push;
    MissedEnd::hear(push);
    post(BattleEvents::MEMBER_EXIT, push);
}

/// The notice of an exit names no battle. What has come before the duel's record is about a former one.
void duelBegins() { Session::get<OpponentPresence>().exit = nullptr; }

} // namespace

void installBattle(Installer& game) {
    game.passOn(BattleEvents::PVP_ROUND_RESULT);
    game.passOn(BattleEvents::COUNTDOWN);
    game.passOn(BattleEvents::ACTIVE_SKILL);
    game.passOn(BattleEvents::ANOTHER_BATTLE_CHAT);
    game.onPush<BattleMembeInOutNotify>(opponentCameOrWent);
    game.onPush<BattleMemberExitNotify>(memberLeft);
    on(game.scope(), PvpEvents::BATTLE_START_NOTIFY, duelBegins);
    on(game.scope(), PvpEvents::MORA_RESULT, [](const auto& result) {
        // A result without a battle starts no duel, so an exit that was kept stays.
        if (result->battleDto) duelBegins();
    });
    game.atLogin(duelBegins);
    game.atLogin(MissedEnd::tellAfterLogin);
    game.hooks.openBattle = openBattle;
    game.hooks.openLevelUp = openLevelUp;
    addBattleTourWords();
}

} // namespace zizod
