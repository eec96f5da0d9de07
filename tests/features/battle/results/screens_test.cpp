/*
 * Supplies the windows that follow a battle with invented results, so that they can be shown
 * without a fight. Small helpers build the data for a loss, a win or a climb in rank, and two
 * tables pair that data with windows. The first table opens its windows directly, most of them
 * through played(), while the second mixes direct opening with endBattle(), which starts from the
 * result.
 */
#include "features/random_player.h"

#include "features/battle/results/battle_box_result_win.h"
#include "features/battle/results/battle_lose_win.h"
#include "features/battle/results/battle_pass_win.h"
#include "features/battle/results/battle_result_win.h"
#include "features/battle/results/expedition_box_win.h"
#include "features/battle/results/level_up_win.h"
#include "features/battle/results/outcomes.h"
#include "messages/activity.h"
#include "messages/rival.h"

namespace zizod {
namespace {

using namespace outcomes;

BattleResultData lostActivity() {
    return of(BattleType::serverRun, PvpBattleDto::PvpBattleType_PartyInstance, false,
              with<PartyInstanceRewardResult>([](auto& reward) { reward.petOrItemDto = loot(7); }));
}

BattleResultData climbedLadder() {
    return of(BattleType::serverRun, PvpBattleDto::PvpBattleType_Rival, true, with<RivalRewardResult>([](auto& reward) {
                  // The two own ranks must agree at 128, and the rival's 135 goes with
                  // RankChange_Down, a larger number being a lower place.
                  reward.myUpRank = reward.surpass_rank = 128;
                  reward.targetDownRank = 135;
                  reward.targetChange = RivalRewardResult::RankChange_Down;
              }));
}

/// Opens the window and lets its entrance play.
template<class W> void played(PlayerFixture& game, auto... values) {
    game.open<W>(values...);
    // Not every window has a chest, so the tap depends on finding one; the 2.5 seconds then cover
    // the entrance either way.
    if (search::first("chest")) game.tapOn("chest");
    game.pass(2.5);
}

// For LevelUpWin the grade is set before the window opens.
const ScreenTable screens = {
    SCREEN(BattlePassWin, played<BattlePassWin>(game, wonStage("1,0,1"))),
    SCREEN(BattlePassWin, played<BattlePassWin>(game, lostActivity())).named("lostActivity"),
    SCREEN(BattleResultWin, played<BattleResultWin>(game, climbedLadder())),
    WINDOW(BattleLoseWin, BattleResultData()),
    SCREEN(BattleBoxResultWin, played<BattleBoxResultWin>(game, wonTeamBattle())),
    SCREEN(ExpeditionBoxWin, played<ExpeditionBoxWin>(game, loot(12)->addPackUnit)),
    SCREEN(LevelUpWin, game.makeBelieve(); game.me().grade = GameInfo::config().LV_LIMIT_9;
           played<LevelUpWin>(game, 1)),
};

const RandomPlayer randomPlayer = {
    SCREEN(BattlePassWin, endBattle(lostActivity()), WINDOW(BattleResultWin, climbedLadder())),
    SCREEN(BattleLoseWin, endBattle(BattleResultData()), WINDOW(BattleBoxResultWin, wonTeamBattle())),
    WINDOW(ExpeditionBoxWin, loot(22)->addPackUnit),
};

} // namespace
} // namespace zizod
