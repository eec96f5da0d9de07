#include "features/install.h"

#include "features/battle/data/battle_events.h"
#include "features/battle/handles/missed_end.h"
#include "features/battle/handles/tour_words.h"
#include "features/battle/open_battle.h"
#include "features/battle/scene/battle_scene.h"
#include "shell/session.h"
#include "ui/scenes.h"

namespace zizod {

namespace {

void opponentCameOrWent(Ref<BattleMembeInOutNotify> push) {
    Session::get<OpponentPresence>().battleMembeInOutNotify = push;
    post(BattleEvents::MEMBER_IN_OUT, push);
}

void memberLeft(Ref<BattleMemberExitNotify> push) {
    const bool behindCurtain = Scenes::sceneName() == Scenes::BATTLE && !Scenes::inBattle();
    if (behindCurtain) Session::get<OpponentPresence>().exit = push;
    MissedEnd::hear(push);
    post(BattleEvents::MEMBER_EXIT, push);
}

Ref<WindowBase> makeScene(const SceneArguments& arguments) {
    const auto battle = as<AbstractBattleDto>(arguments.battle);
    if (!battle) throw std::invalid_argument("A " + std::string(arguments.battle->className()) + " is no battle");
    return make<BattleScene>(battle);
}

} // namespace

void installBattle(Installer& game) {
    Scenes::define(Scenes::BATTLE, {.make = makeScene});
    game.passOn(BattleEvents::PVP_ROUND_RESULT);
    game.passOn(BattleEvents::COUNTDOWN);
    game.passOn(BattleEvents::ACTIVE_SKILL);
    game.passOn(BattleEvents::ANOTHER_BATTLE_CHAT);
    game.onPush<BattleMembeInOutNotify>(opponentCameOrWent);
    game.onPush<BattleMemberExitNotify>(memberLeft);
    game.atLogin(MissedEnd::tellAfterLogin);
    game.hooks.openLevelUp = openLevelUp;
    addBattleTourWords();
}

} // namespace zizod
