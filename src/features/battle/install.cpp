#include "features/install.h"

#include "features/battle/data/battle_events.h"
#include "features/battle/handles/missed_end.h"
#include "features/battle/open_battle.h"
#include "features/battle/tour_words.h"
#include "shell/session.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

void opponentCameOrWent(Ref<BattleMembeInOutNotify> push) {
    Session::get<OpponentPresence>().battleMemberInOutNotify = push;
    post(BattleEvents::MEMBER_IN_OUT, push);
}

void memberLeft(Ref<BattleMemberExitNotify> push) {
    const bool behindCurtain = Scenes::sceneName() == Scenes::BATTLE && !Scenes::inBattle();
    if (behindCurtain) Session::get<OpponentPresence>().exit = push;
    MissedEnd::hear(push);
    post(BattleEvents::MEMBER_EXIT, push);
}

} // namespace

void installBattle(Installer& game) {
    game.passOn(BattleEvents::PVP_ROUND_RESULT);
    game.passOn(BattleEvents::COUNTDOWN);
    game.passOn(BattleEvents::ACTIVE_SKILL);
    game.passOn(BattleEvents::ANOTHER_BATTLE_CHAT);
    game.onPush<BattleMembeInOutNotify>(opponentCameOrWent);
    game.onPush<BattleMemberExitNotify>(memberLeft);
    game.atLogin(MissedEnd::tellAfterLogin);
    game.hooks.openBattle = openBattle;
    game.hooks.openLevelUp = openLevelUp;
    addBattleTourWords();
}

} // namespace zizod
