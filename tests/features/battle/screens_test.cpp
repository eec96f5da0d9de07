/*
 * Offers the battle scene as a screen, with time for its data to arrive and the deal to play.
 */
#include "features/screens.h"

#include "features/battle/battle_fixture.h"
#include "features/battle/open_battle.h"

namespace zizod {
namespace {

void showTable(PlayerFixture& game) {
    openBattle(smallBattle());
    game.pass(2);
    game.settle();
    game.pass(6);
}

const ScreenTable screens = {
    SCREEN(BattleScene, showTable(game)),
};

} // namespace
} // namespace zizod
