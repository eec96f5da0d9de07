/*
 * Lists the campaign's screens with the steps that bring each one up, and hands the list to a
 * RandomPlayer. The helpers above the table supply what a window needs: rows of the practice
 * world, replies fetched from the practice server, or results filled in by hand. Entries that need
 * the server's state fetch or change it first and open their window afterwards. A window type that
 * occurs more than once gets a name for its further entries, and playedBy switches the account.
 */
#include "features/random_player.h"

#include "connector/actions/expedition_action.h"
#include "connector/actions/party_action.h"
#include "connector/actions/team_battle_action.h"
#include "features/campaign/data/expedition_manager.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/expedition/expedition_enemy_win.h"
#include "features/campaign/expedition/expedition_popups.h"
#include "features/campaign/expedition/expedition_scene.h"
#include "features/campaign/expedition/sweep_win.h"
#include "features/campaign/map/chest_bar.h"
#include "features/campaign/map/common_sweep_win.h"
#include "features/campaign/map/instance_info_win.h"
#include "features/campaign/map/instance_precious_notify_win.h"
#include "features/campaign/map/instance_scene.h"
#include "features/campaign/open_campaign.h"
#include "features/campaign/special/special_difficulty_chose_win.h"
#include "features/campaign/special/special_instance_scene.h"
#include "features/campaign/special/special_instance_tip_win.h"
#include "features/campaign/special/world_boss_rank_win.h"
#include "features/campaign/special/world_boss_result_win.h"
#include "features/campaign/team/team_battle_room_win.h"
#include "features/campaign/team/team_battle_win.h"
#include "practice/battle/challenges.h"

namespace zizod {
namespace {

// Takes the last row of a table under "stages". The table must have at least one row, since back()
// on an empty list is undefined.
template<class Row> Ref<Row> lastOf(const char* table) {
    const auto& world = practice::World::get();
    return world.list<Row>(world["stages"][table]).back();
}

// Makes the result of a sweep without fighting: the stage's own rewards stand in for one fight,
// and the three entries all refer to that one object, so a change to one would show in all three.
Ref<InstanceClearResult> sweepOf(int stageId) {
    const auto fight = make<PetOrItemDto>();
    fight->addPackUnit = practice::stageOf(stageId)->rewardItems;
    const auto result = make<InstanceClearResult>();
    result->petOrItems.assign(3, fight);
    return result;
}

/// Lets what comes on step by step get to its end.
void playOut(PlayerFixture& game) {
    game.comeToRest();
    game.pass(3);
}

// The index picks the entry that is selected on opening: 0 is the first, and 3 is the one the
// table names worldBoss.
void showSpecial(PlayerFixture& game, int index) {
    openWindow<SpecialInstanceScene>(index);
    playOut(game);
}

// The ranking is fetched here and handed to the window, so the server has to be in the wanted
// state before this is called. The table steps the game on first for that.
void showBossRanks(PlayerFixture& game) {
    openWindow<WorldBossRankWin>(game.server.replyTo(PartyAction::getWorldBossRank()), 3);
}

// Filled in by hand, so the result window can be shown without fighting a boss. It is returned as
// the base type, while the object keeps the boss's fields.
Ref<RewardResult> bossReward() {
    const auto reward = make<WorldBossRewardResult>();
    reward->bossName = "熔岩巨龙";
    reward->damage = 12'345'678;
    reward->money = 2'474'135;
    return reward;
}

// The manager has to take in the server's list first, because point() looks the chest up in what
// the manager holds.
Ref<ExpeditionPointDto> finalChest(PlayerFixture& game) {
    ExpeditionManager::update(game.server.replyTo(ExpeditionAction::getList()));
    return ExpeditionManager::point(130);
}

void showVanguard(PlayerFixture& game) {
    ExpeditionManager::update(game.server.replyTo(ExpeditionAction::getList()));
    std::vector<Ref<PetOrItemDto>> fights;
    // Every second point is a chest, so this collects seven fights: 118, 120, 122, 124, 126, 128
    // and 130.
    for (int chest = 118; chest <= 130; chest += 2) {
        const auto point = ExpeditionManager::point(chest);
        // Says which chest is missing, where the next line would otherwise go through a null
        // reference.
        if (!point) throw std::runtime_error("the expedition has no chest " + std::to_string(chest));
        fights.emplace_back(make<PetOrItemDto>())->addPackUnit = point->rewardItems;
    }
    game.open<SweepWin>(fights);
    game.pass(8);
}

// Joins the room by a request straight to the server. The same openTeamBattle that shows the list
// of teams in the entry before then leads into the room.
void showTeamRoom(PlayerFixture& game) {
    game.server.exchange(TeamBattleAction::joinTeamRoom(7003));
    openTeamBattle();
}

// SCREEN takes steps to carry out, WINDOW the arguments for opening the window directly. The
// expressions use the running game, so they are worked out when a screen is played and not when
// the table is built.
const ScreenTable screens = {
    SCREEN(InstanceScene, openCampaign(); playOut(game)),
    SCREEN(InstanceScene, openCampaign(); playOut(game)).named("NewPlayer").playedBy("ann"),
    SCREEN(InstanceScene, openEliteMap(); playOut(game)).named("Elite"),
    SCREEN(InstanceInfoWin, openStage(13140, Highlight::yes); playOut(game)),
    SCREEN(InstanceInfoWin, openStage(20104, Highlight::yes); playOut(game)).named("Elite"),
    WINDOW(StarBoxWin, 1, lastOf<AreaStarBoxListDto>("chests")->starBox->itemsOf<AreaStarBoxDto>().back()),
    WINDOW(InstancePreciousNotifyWin, lastOf<TreasureStoreDto>("treasures")),
    SCREEN(CommonSweepWin, CommonSweepWin::openSweep(sweepOf(17070)); playOut(game)),
    SCREEN(SpecialInstanceScene, showSpecial(game, 0)),
    SCREEN(SpecialInstanceScene, showSpecial(game, 3)).named("worldBoss"),
    SCREEN(SpecialInstanceScene, showSpecial(game, 4)).playedBy("novice").named("locked"),
    WINDOW(SpecialDifficultyChoseWin, InstanceData::specialList().front()),
    WINDOW(SpecialInstanceTipWin, InstanceData::specialList().front()),
    WINDOW(SpecialInstanceTipWin, InstanceData::getWorldBoss()).named("worldBoss"),
    SCREEN(WorldBossRankWin, game.step(2400), showBossRanks(game)),
    WINDOW(WorldBossResultWin, bossReward(), 21051),
    SCREEN(ExpeditionScene, openExpedition()),
    WINDOW(ExpeditionEnemyWin, 129),
    WINDOW(ExpeditionChestWin, finalChest(game)),
    WINDOW(ExpeditionHelpWin),
    SCREEN(SweepWin, showVanguard(game)),
    SCREEN(TeamBattleWin, openTeamBattle()),
    SCREEN(TeamBattleRoomWin, showTeamRoom(game)),
};
// Has to stay below the table: objects of one source file are initialised in the order they are
// defined, so the table is complete when it is passed on.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
