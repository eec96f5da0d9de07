/*
 * Brings battle scenes into states worth a picture or a random walk. begin sets up a battle by
 * console command, opens it from the server's answer and lets time run until play is under way;
 * beginLive does the same with the request for real-time battles.
 */
#include "features/random_player.h"

#include "connector/actions/pve_battle_action.h"
#include "connector/actions/pvp_battle_action.h"
#include "features/battle/handles/fight_fixture.h"
#include "features/battle/open_battle.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

void begin(PlayerFixture& game, const std::string& kind,
           const Request<AbstractBattleDto>& state = PveBattleAction::refreshBattle()) {
    // The command has to come first: the state requested on the next line is that of the battle it
    // sets up.
    game.console("battle " + kind);
    openBattle(game.server.replyTo(state));
    game.pass(2);
    game.comeToRest();
    game.pass(6);
}

void beginLive(PlayerFixture& game, const std::string& kind) { begin(game, kind, PvpBattleAction::refreshBattle()); }

void layACard(PlayerFixture& game) {
    begin(game, "activity 1001");
    dragCard(FightFixture::scene(), 0, 10);
}

// begin has already spent 8 seconds and the time to come to rest, so 21 more bring the second
// picture to at least 29.
const ScreenTable screens = {
    SCREEN(BattleScene, layACard(game)).named("cardLaid"),
    SCREEN(BattleScene, beginLive(game, "contest"); game.pass(21)).named("lateInTurn"),
};

const RandomPlayer randomPlayer = {
    SCREEN(BattleScene, begin(game, "stage 15070 energy=100")),
    SCREEN(BattleScene, begin(game, "activity energy=100 team=11025,11026,11021,11003,11015")),
    SCREEN(BattleScene, begin(game, "ladder")),
    SCREEN(BattleScene, beginLive(game, "ranked energy=100 team=11004,11027,11034,11033")),
    SCREEN(BattleScene, beginLive(game, "bet")),
};

} // namespace
} // namespace zizod
