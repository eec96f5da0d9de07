// A run lasts until it is reset, and each day brings new resets. Both sides keep their wounds between the fights.
#include "practice/answers/expedition.h"

#include "connector/actions/expedition_action.h"
#include "connector/actions/pve_battle_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/answers/shop/top_up.h"
#include "practice/battle/challenges.h"
#include "practice/hero_levels.h"
#include "rules/gate_level.h"
#include "rules/shop_prices.h"
#include "rules/states.h"

#include <cmath>

namespace zizod::practice {

// `passed` is both a count and an index: with 4 points behind him, the point at index 4 is the
// next one. What the client sees of the map is worked out from this record in `mapOf`.
struct ExpeditionRun : Record {
    int32_t passed = 0; // so many points, in the map's order
    bool locked = false;
    bool rushed = false;
    double life = 1; // shares of the full life, since heroes grow between the fights
    // Belongs to the enemy at the next fight. It goes back to 1 when that fight is won, so the
    // following enemy starts unhurt.
    double enemyLife = 1;
    RECORD(ExpeditionRun, Record, "practice.ExpeditionRun", passed, locked, rushed, life, enemyLife)
};

struct ExpeditionResets : Record {
    int32_t used = 0;
    RECORD(ExpeditionResets, Record, "practice.ExpeditionResets", used)
};

SAVED_RECORDS(ExpeditionRun, ExpeditionResets)

namespace {

constexpr int VANGUARD_FIGHTS = 5;
constexpr int OWN_TEAM = PetTeamDto::TeamIndex_Expedition, VANGUARD = PetTeamDto::TeamIndex_Rush;

// Without a value for this privilege, one reset a day is allowed. With 3 allowed and 1 used, 2 are
// left. The count can fall below zero if the allowance shrinks during the day, so callers compare
// with zero by order and not by equality.
int resetsLeft(Visit& visit) {
    const int allowed = vipPrivilege(vipRow(visit), StaticVip::VipLogic_ExpeditionRefreshCount).value_or(1);
    return allowed - visit.today<ExpeditionResets>().used;
}

bool isOldEnough(const Visit& visit) { return visit.player().grade >= visit.config().*GateLevel::expedition; }

// The level gate for whatever reads the run through here. `mapOf` and `nextPoint` inherit it, so
// their callers needn't check the level again.
ExpeditionRun& runOf(Visit& visit) {
    if (!isOldEnough(visit)) throw Refusal(Errors::EXPEDITION_INIT_FAIL, "等级不足，远征尚未开启");
    return visit.state<ExpeditionRun>();
}

Ref<ExpeditionListDto> mapOf(Visit& visit) {
    const ExpeditionRun& run = runOf(visit);
    const auto map = as<ExpeditionListDto>(visit.world.readyReply("/expedition/getList"));
    for (int index = 0; const auto& point : map->point) {
        // Scenery has nothing to fight or open, so it counts as passed as soon as all before it
        // is. With `passed` at 2, indexes 0 and 1 are passed, and index 2 only if it is scenery.
        point->pass = index < run.passed || (index == run.passed && point->pointData->landType == LandType::SCENERY);
        ++index;
    }
    map->isBattle = !run.locked;
    map->isRushed = !run.locked && !run.rushed;
    map->refreshCount = resetsLeft(visit);
    return map;
}

/// The point that is next on his way, if it has this id and is of this kind.
Ref<ExpeditionPointDto> nextPoint(Visit& visit, int pointId, bool chest) {
    // A copy of the list, because the map it comes from is gone after this statement.
    const auto points = mapOf(visit)->point;
    const auto point = std::ranges::find(points, pointId, [](const auto& one) { return one->pointData->id; });
    if (point == points.end() || ((*point)->pointData->landType == LandType::CHEST) != chest)
        throw Refusal(Errors::INSTANCE_NOT_EXIST, "远征路上没有这个地方");
    if ((*point)->pass) throw Refusal(Errors::INSTANCE_HAS_PASS, chest ? "宝箱已经打开过了" : "这一关已经通过了");
    // A point that isn't passed and isn't next must lie further on: with `passed` at 4, index 6 is
    // refused here. Scenery that is next was already refused above, since `mapOf` marks it as
    // passed.
    if (point - points.begin() != runOf(visit).passed) throw Refusal(Errors::PRE_INSTANCE_NOT_PASS, "前置关卡没有通关");
    return *point;
}

Ref<ExpeditionInfoDto> enemyAt(Visit& visit, int pointId) {
    const auto enemy = as<ExpeditionInfoDto>(visit.world.readyReply("/expedition/expeditionInfo", pointId));
    if (!enemy) throw Refusal(Errors::INSTANCE_NOT_EXIST, "远征路上没有这个地方");
    return enemy;
}

Ref<ExpeditionListDto> lockTeam(Visit& visit) {
    ExpeditionRun& run = runOf(visit);
    const int level = visit.config().*GateLevel::expedition;
    const auto vanguard = teamOf(visit.account(), VANGUARD);
    for (const auto& hero : teamOf(visit.account(), OWN_TEAM)) {
        if (hero->grade < level)
            throw Refusal(Errors::EXPEDITION_RUSH_PET_LV_LIMIT, std::to_string(level) + "级以上的英雄才可以参加远征");
        // The vanguard's heroes are barred only if they have really gone out in this run. A team
        // that is merely set up as vanguard doesn't matter.
        if (run.rushed && std::ranges::count(vanguard, hero) > 0)
            throw Refusal(Errors::EXPEDITION_RUSH_TEAM_CLASH, "先锋队的英雄不能再参加本次远征");
    }
    run.locked = true;
    return mapOf(visit);
}

Ref<ExpeditionListDto> reset(Visit& visit) {
    ExpeditionRun& run = runOf(visit);
    // A run that hasn't begun is refused before anything is counted, so no reset of the day is
    // wasted on it.
    if (!run.locked && !run.rushed) throw Refusal(Errors::EXPEDITION_TEAM_UNLOCK, "远征还没开启");
    if (resetsLeft(visit) <= 0) throw Refusal(Errors::EXPEDITION_REFRESH_QUOTA, "今日重置次数已用完");
    ++visit.today<ExpeditionResets>().used;
    run.passed = 0;
    // Clearing both flags also lets him change both teams again, because `requireTeamUnlocked`
    // reads them.
    run.locked = run.rushed = false;
    run.life = run.enemyLife = 1;
    return mapOf(visit);
}

Ref<OpenBoxDto> openPointsChest(Visit& visit, int pointId) {
    const auto reply = make<OpenBoxDto>();
    reply->instanceId = pointId;
    // `nextPoint` refuses before anything is given. Once `passed` has moved on below, a second
    // request for the same chest is refused there.
    reply->petOrItemDto = visit.give(nextPoint(visit, pointId, true)->rewardItems);
    ++runOf(visit).passed;
    return reply;
}

void requireVanguard(Visit& visit) {
    const ExpeditionRun& run = runOf(visit);
    requireLevel(visit, visit.config().EXPEDITION_RUSH_LV_LIMIT, "等级不足，还不能派出先锋队",
                 Errors::EXPEDITION_RUSH_LV_LIMIT);
    if (run.rushed) throw Refusal(Errors::EXPEDITION_RUSHED, "先锋队已经出战过了");
    if (run.locked) throw Refusal(Errors::EXPEDITION_CANNOT_RUSH, "远征已经开始，不能再派出先锋队");
    const auto heroes = teamOf(visit.account(), VANGUARD);
    if (heroes.empty()) throw Refusal(Errors::EXPEDITION_RUSH_TEAM_NULL, "先锋队里没有英雄");
    for (const auto& hero : heroes)
        if (hero->grade < visit.config().EXPEDITION_RUSH_PET_LV_LIMIT)
            throw Refusal(Errors::EXPEDITION_RUSH_PET_LV_LIMIT, "英雄等级不足");
}

/// The vanguard wins the first fights, and brings the chest behind each.
Ref<ExpeditionListDto> rush(Visit& visit) {
    requireVanguard(visit);
    std::vector<Ref<PetOrItemDto>> spoils;
    // The map is made once, before the loop, so `passed` can grow in the body without disturbing
    // the walk.
    for (const auto map = mapOf(visit); const auto& point : map->point) {
        // Spoils are counted and not steps, and the test comes before the next point is taken. So
        // the fifth chest itself is still passed, and with one fight before each chest the run
        // moves on by 10 points.
        if (std::ssize(spoils) == VANGUARD_FIGHTS) break;
        if (point->pointData->landType == LandType::CHEST) spoils.push_back(visit.give(point->rewardItems));
        ++runOf(visit).passed;
    }
    runOf(visit).rushed = true;
    visit.happened(Event::expedition, spoils.size());
    // Made anew, since the map of the loop still shows the state before the vanguard went out.
    const auto map = mapOf(visit);
    map->petOrItems = spoils;
    return map;
}

void wound(Lineup& side, double lifeShare) {
    // At least 1, so that rounding sends nobody into the fight without life: a share of 0.1 of 3
    // is 0.3, which rounds to 0 and becomes 1. A share of 0.25 of 2000 gives 500.
    side.member->currentHp = std::max<int>(std::lround(side.member->maxHp * lifeShare), 1);
}

Ref<PvpBattleDto> enterPoint(Visit& visit, int pointId) {
    // Comes before the checks, so that a repeated request gets the battle he has just entered.
    if (const auto battle = justEntered(visit, BattleKind::expedition, pointId)) return battle;
    // Called for its refusals alone. It proves that the point is next and isn't a chest.
    nextPoint(visit, pointId, false);
    const ExpeditionRun& run = runOf(visit);
    if (!run.locked) throw Refusal(Errors::EXPEDITION_TEAM_UNLOCK, "请先选定远征的英雄");
    if (run.life <= 0) throw Refusal(Errors::EXPEDITION_TEAM_LOCK, "远征队伍已全军覆没，请重置远征");
    requireNoDuel(visit);
    const auto challenge = expeditionChallenge(visit, pointId);
    challenge->subject = pointId;
    wound(*challenge->mine, run.life);
    // Only the first wave carries the wounds of earlier attempts.
    wound(*challenge->waves.front(), run.enemyLife);
    return as<PvpBattleDto>(beginBattle(visit, challenge));
}

const BattleEnd expeditionEnded(BattleKind::expedition, [](Visit& visit, const Outcome& outcome) {
    // The run may have been reset meanwhile; then this refuses.
    nextPoint(visit, outcome.challenge.subject.whole(), false);
    ExpeditionRun& run = runOf(visit);
    // After a reset the run stands at the first point again, which `nextPoint` accepts if the
    // fight was there. The missing lock tells that case, and the old fight then leaves no wounds
    // on the new run.
    if (!run.locked) return;
    // Wounds are written after a defeat too: his own share then bars further fights if it is zero,
    // and the enemy keeps what it has lost.
    run.life = outcome.own.lifeShare();
    run.enemyLife = outcome.won ? 1 : outcome.enemy.lifeShare();
    if (!outcome.won) return;
    ++run.passed;
    visit.happened(Event::expedition);
});

bool hasFightAhead(Visit& visit) {
    if (!isOldEnough(visit)) return false;
    const auto& points = visit.world.ready("/expedition/getList")["point"].items();
    const ExpeditionRun& run = runOf(visit);
    // `passed` is a valid index here because fights and chests can't lead beyond the scenery:
    // `mapOf` shows it as passed once he stands before it, and `nextPoint` then refuses.
    const bool atGoal = points.at(run.passed)["pointData"]["landType"].whole() == LandType::SCENERY;
    return resetsLeft(visit) > 0 || (run.life > 0 && !atGoal);
}

void marchTo(Visit& visit, Words& words) {
    const auto points = mapOf(visit)->point;
    const auto goal = std::ranges::find(points, words.number(), [](const auto& one) { return one->pointData->id; });
    if (goal == points.end()) throw std::runtime_error("the expedition has no such point");
    // Moves the position alone. Locks, wounds and the resets of the day stay as they are.
    runOf(visit).passed = goal - points.begin();
}

const Feature expeditionAnswers("expedition", [](Answers& answers) {
    answers.on(ExpeditionAction::getList, mapOf);
    answers.on(ExpeditionAction::expeditionInfo, enemyAt);
    answers.on(ExpeditionAction::lockPetTeam, lockTeam);
    answers.on(ExpeditionAction::refresh, reset);
    answers.on(ExpeditionAction::openBox, openPointsChest);
    answers.on(ExpeditionAction::rush, rush);
    answers.on(PveBattleAction::enterExpedition, enterPoint);
    answers.label(LabelDto::LabelEnum_Expedition, hasFightAhead);
    answers.command("march POINT             the expedition has come to this point, 101 to 130", marchTo);
});

} // namespace

void requireTeamUnlocked(Visit& visit, int teamIndex) {
    // Reads the state directly and not through `runOf`, which would refuse a player below the
    // expedition's level whenever this is asked for any of his teams.
    const ExpeditionRun& run = visit.state<ExpeditionRun>();
    if ((teamIndex == OWN_TEAM && run.locked) || (teamIndex == VANGUARD && run.rushed))
        throw Refusal(Errors::EXPEDITION_TEAM_LOCK, "这支队伍已经出征，重置远征后才能更换");
}

} // namespace zizod::practice
