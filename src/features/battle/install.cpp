#include "features/install.h"

#include "features/battle/data/battle_events.h"
#include "features/battle/open_battle.h"
#include "shell/session.h"

namespace zizod {

namespace {

void opponentCameOrWent(Ref<BattleMembeInOutNotify> push) {
    Session::get<OpponentPresence>().battleMembeInOutNotify = push;
    post(BattleEvents::MEMBER_IN_OUT, push);
}

} // namespace

void installBattle(Installer& game) {
    game.passOn(BattleEvents::PVP_ROUND_RESULT);
    game.passOn(BattleEvents::COUNTDOWN);
    game.passOn(BattleEvents::MEMBER_EXIT);
    game.passOn(BattleEvents::ACTIVE_SKILL);
    game.passOn(BattleEvents::ANOTHER_BATTLE_CHAT);
    game.onPush<BattleMembeInOutNotify>(opponentCameOrWent);
    game.hooks.openLevelUp = openLevelUp;
}

} // namespace zizod
