/*
 * Sends a finished or abandoned battle to its result window and then to the screen that follows.
 * `routeOf` turns the battle's type and classification into a row of function pointers.
 * `openResult` takes in the rewards before it calls the row's window, and `goBack` later calls the
 * row's door. `goBackEarly` shows no result window, so it takes in the rewards itself. Both ways
 * out run through `leaveThrough`, whose watch removes the battle when the door itself doesn't
 * switch the scene.
 */
#include "features/battle/results/battle_result_manager.h"

#include "display/frame_clock.h"
#include "features/arena/open_arena.h"
#include "features/battle/results/battle_box_result_win.h"
#include "features/battle/results/battle_lose_win.h"
#include "features/battle/results/battle_pass_win.h"
#include "features/battle/results/battle_result_win.h"
#include "features/battle/scene/battle_scene.h"
#include "features/campaign/data/instance_data.h"
#include "features/campaign/open_campaign.h"
#include "features/guild/open_guild.h"
#include "game/data/pet_team_data.h"
#include "game/gain.h"
#include "game/link/player_pushes.h"
#include "messages/activity.h"
#include "messages/contest.h"
#include "shell/layers.h"
#include "shell/session.h"
#include "ui/loading_tip.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

using Result = const BattleResultData&;
using Server = PvpBattleDto;
using Live = Pvp2BattleDto;
using enum BattleType;

// `Lost` defaults to `Won`, so a single class can serve both outcomes. The cast to
// `Ref<WindowBase>` gives the two branches of the conditional a common type.
template<class Won, class Lost = Won> void window(Result result) {
    const auto opened = result.isWin ? Ref<WindowBase>(openWindow<Won>(result)) : openWindow<Lost>(result);
    opened->whenShown(checkContestEnter);
}

// Without an enemy member the boss window gets 0 as its spine.
void boss(Result result) {
    const auto enemy = result.battleMemberDto2;
    openBossResult(result.rewardResult, enemy ? enemy->spine : 0);
}

/// What tells of the end: the victory or the defeat; one window for both; the damage that a boss took; the chests of a
/// team, or the defeat.
constexpr auto RESULTTYPE_OR = window<BattlePassWin, BattleLoseWin>, RESULTTYPE_AND = window<BattleResultWin>;
constexpr auto RESULTTYPE_BOSS = boss, RESULTTYPE_BOX = window<BattleBoxResultWin, BattleLoseWin>;

void city(Result) { Scenes::showCity(); }
void place(Result result) { returnToStage(result.instanceId); }
void ladder(Result) { openRivalLadder(); }
void tournament(Result result) { gotoTitleMatch(!result.isWin); }
void expedition(Result result) { openExpedition(result.isWin); }
void guildBosses(Result) { openGuildBosses(); }
void teams(Result) { openTeamBattle(); }
void ranked(Result) { openPk(PkMode::ranked); }

// The stars come from the reward only after a victory with a `PveRewardResult`. A defeat, or a
// reward of another type, passes "0, 0, 0".
void stageWithStars(Result result) {
    const auto reward = as<PveRewardResult>(result.rewardResult);
    returnToStage(result.instanceId, result.isWin, result.isWin && reward ? reward->star : "0, 0, 0");
}

/// Its battle record doesn't name the instance.
void worldBoss(Result) {
    const auto entry = InstanceData::getWorldBoss();
    // Without a world boss entry there is no stage to return to, so the city opens.
    entry ? returnToStage(entry->id) : Scenes::showCity();
}

void contest(Result result) {
    if (result.isWin) WealthNotifyProcessor::hold(); // The bracket lets the prize fly into the bar.
    gotoContest();
}

void bets(Result result) {
    const auto reward = as<BetPvp2RewardResult>(result.rewardResult);
    gotoBetPk(result.isWin, result.isWin && reward ? reward->winPoint : 0);
}

// A row is chosen by `type` and `kind` together. `back` follows a finished battle, `backEarly` one
// that was given up, and a row that names no `backEarly` ends in the city.
struct Route {
    BattleType type;
    int kind;
    void (*open)(Result);
    void (*back)(Result);
    const char* leaveQuestion = nullptr;
    void (*backEarly)(Result) = city;
};

constexpr auto leaveGold = "金币场中途退出作挑战失败处理，是否要退出？";
constexpr auto leaveLadder = "竞技场中途退出作挑战失败处理，是否要退出？";

// Its kind of -1 is not compared with anything: `routeOf` returns this row for the stage type
// before it looks at classifications.
constexpr Route stageRoute = {stage, -1, RESULTTYPE_OR, stageWithStars, "现在退出所获得的收益将会全部清0，是否要退出?",
                              place};
// Also the fallback for a combination that the table lacks. It has no leave question, so giving up
// isn't offered there.
constexpr Route otherRoute = {serverRun, Server::PvpBattleType_Normal, RESULTTYPE_OR, city};
// The kinds come from two separate enumerations, one for `serverRun` and one for `realTime`, so a
// number identifies a battle only along with its type.
constexpr Route routes[] = {
    {serverRun, Server::PvpBattleType_Arena, RESULTTYPE_OR, city, leaveGold},
    {serverRun, Server::PvpBattleType_ArenaRevenge, RESULTTYPE_OR, city, leaveGold},
    {serverRun, Server::PvpBattleType_Rival, RESULTTYPE_AND, ladder, leaveLadder, ladder},
    {serverRun, Server::PvpBattleType_RivalRevenge, RESULTTYPE_OR, city, leaveLadder},
    {serverRun, Server::PvpBattleType_PvpMatch, RESULTTYPE_AND, tournament,
     "锦标赛中途退出作挑战失败处理，是否要退出？"},
    {serverRun, Server::PvpBattleType_WorldBoss, RESULTTYPE_BOSS, worldBoss, "世界boss挑战，是否要退出？", worldBoss},
    {serverRun, Server::PvpBattleType_Expedition, RESULTTYPE_AND, expedition},
    {serverRun, Server::PvpBattleType_PartyInstance, window<BattlePassWin>, place, "活动副本进行中，是否要退出？",
     place},
    {serverRun, Server::PvpBattleType_SociatyBoss, RESULTTYPE_BOSS, guildBosses, "公会团队副本进行中，是否要退出？",
     guildBosses},
    {serverRun, Server::PvpBattleType_TeamBattle, RESULTTYPE_BOX, teams, "组队副本进行中，是否要退出？", teams},
    {serverRun, Server::PvpBattleType_PvpQualifying, RESULTTYPE_AND, ranked, "排位赛进行中，是否要退出？"},
    {realTime, Live::Pvp2BattleType_Random, RESULTTYPE_OR, city, "角斗场中途退出作失败处理，是否要退出？"},
    {realTime, Live::Pvp2BattleType_PvpMatch, RESULTTYPE_AND, tournament, "锦标赛中途退出作失败处理，是否要退出？"},
    {realTime, Live::Pvp2BattleType_PvpQualifying, RESULTTYPE_AND, ranked, "排位赛中途退出作失败处理，是否要退出？"},
    {realTime, Live::Pvp2BattleType_InviteBattle, RESULTTYPE_AND, ranked, "邀请pk中途退出作失败处理，是否要退出？"},
    {realTime, Live::Pvp2BattleType_Contest, RESULTTYPE_AND, contest, "争霸赛中途退出作失败处理，是否要退出？",
     contest},
    {realTime, Live::Pvp2BattleType_Contest1v1, RESULTTYPE_AND, bets, "精英PK中途退出作失败处理，是否要退出？", bets},
};

const Route& routeOf(Result result) {
    if (result.battleType == stage) return stageRoute;
    for (const Route& route : routes)
        if (route.type == result.battleType && route.kind == result.battleTypeClassification) return route;
    return otherRoute;
}

// Must run once for each battle, since it adds to the player's data. `openResult` calls it before
// the window is built, so the window finds the heroes already updated.
void takeRewards(Result result) {
    if (const auto reward = as<PveRewardResult>(result.rewardResult)) PetTeamData::upPetparamsByPve(*reward);
    stow(BattleResultManager::lootOf(result));
}

// Tells the battle scene that its outcome has been taken in, which lets it drop the fetch it would
// make when disposed. It has to come before the door, which may dispose of the scene.
void settle() {
    if (const auto scene = as<BattleScene>(Scenes::currentScene())) scene->settled();
}

/// A reply, a screen, the answer to an alert, or the next battle behind its curtain.
bool somethingIsOnItsWay() {
    // While one of these counts is above zero, it is too early to judge whether the door has
    // opened something.
    return LoadingTip::requestsInFlight() > 0 || LoadingTip::buildsInProgress() > 0 ||
           Layers::tipWinLayer()->count() > 0;
}

/// The door has had its time, and the battle is still there.
void takeBattleAway(const std::vector<Ref<WindowBase>>& battleWindows) {
    // One that takes no touches only tells something in passing.
    const auto isNew = [&](const auto& shown) {
        // A window counts as the door's work if it wasn't open before the door was called.
        return shown->touchable() && std::ranges::count(battleWindows, shown) == 0;
    };
    // No new window has come, so the player would be left in a finished battle. The city replaces
    // it.
    if (std::ranges::none_of(WindowBase::opened(), isNew)) {
        WealthNotifyProcessor::showNotify(); // The screen that was to release the held currencies hasn't come.
        return Scenes::showCity();
    }
    // A new window is there. The battle's own windows are closed and the scene is cleared from
    // behind it, so the new one stays.
    for (const auto& leftOver : battleWindows) leftOver->close();
    Scenes::clear();
}

// Lives in the session rather than in the battle, so repeated calls of `leaveThrough` find the
// same watch.
struct Leaving {
    Task watch;
};

} // namespace

void BattleResultManager::openResult(Result result) {
    takeRewards(result);
    routeOf(result).open(result);
}

void BattleResultManager::goBack(Result result) {
    settle();
    // The door gets its own copy of the result, because the original may belong to a window that
    // closes while the door runs.
    leaveThrough([result] { routeOf(result).back(result); });
}

const char* BattleResultManager::leaveQuestion(Result battle) { return routeOf(battle).leaveQuestion; }

void BattleResultManager::goBackEarly(Result battle) {
    takeRewards(battle);
    settle();
    leaveThrough([battle] { routeOf(battle).backEarly(battle); });
}

void BattleResultManager::leaveThrough(const std::function<void()>& door) {
    Task& watch = Session::get<Leaving>().watch;
    // A departure is already under way. A second press of OK, or a countdown that ends just then,
    // doesn't call its door.
    if (watch.active()) return;
    // Outside a battle there is nothing to take away, so the door alone is enough.
    if (!Scenes::inBattle()) return door();
    // It ends with the battle, so a door that switches the scene needs no help.
    watch = every(Scenes::currentScene()->scope(), 0, [&watch, battleWindows = WindowBase::opened()] {
        if (somethingIsOnItsWay()) return;
        // Cancelled before the battle is taken away, so that the decision falls once.
        watch.cancel();
        takeBattleAway(battleWindows);
    });
    // Called after the list of open windows was taken; otherwise a window that the door opens at
    // once would count as one of the battle's and be closed.
    door();
}

Ref<PetOrItemDto> BattleResultManager::lootOf(Result result) {
    if (const auto reward = as<PveRewardResult>(result.rewardResult)) return reward->petOrItemDto;
    if (const auto reward = as<PartyInstanceRewardResult>(result.rewardResult)) return reward->petOrItemDto;
    if (const auto reward = as<PveTeamBattleRewardResult>(result.rewardResult)) return reward->petOrItemDto;
    return {};
}

} // namespace zizod
