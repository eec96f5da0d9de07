/*
 * Answers the requests about the campaign: its maps, sweeps, bought attempts, star chests and boss
 * treasures. Rows come from the world's "stages" file and are filled in with what the account has
 * won, used or taken. The handlers that hand out a chest or a treasure walk the same filled-in
 * lists that the client is shown, so the state shown is also the state that decides. Progress
 * lives in the account's stages and taken lists, and the day's purchases in BoughtAttempts.
 */
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/answers/requirements.h"
#include "practice/answers/shop/top_up.h"
#include "practice/battle/challenges.h"
#include "practice/battle/stage_rewards.h"
#include "rules/prices.h"
#include "rules/stages.h"
#include "rules/states.h"

namespace zizod::practice {
namespace {

struct BoughtAttempts : Record {
    Many<int32_t> stages; // an elite stage's id for each purchase
    RECORD(BoughtAttempts, Record, "practice.BoughtAttempts", stages)
};
SAVED_RECORDS(BoughtAttempts)

bool mayBuyAttempt(Visit& visit, int stageId) {
    // Purchases are counted per stage: with 301, 302, 301 in the list, stage 301 has been bought
    // twice and 302 once, so a privilege of 2 refuses the first and still allows the second.
    const int bought = std::ranges::count(visit.today<BoughtAttempts>().stages, stageId);
    return bought < privilege(visit, StaticVip::VipLogic_BossInstanceBuyTimes);
}

template<class Stage> Ref<Stage> withProgress(Visit& visit, const Ref<Stage>& stage) {
    // An entry for the stage marks it as passed, whatever star count it holds. The stage given is
    // changed in place and returned.
    const Value& stars = visit.account().stages[std::to_string(stage->id)];
    stage->pass = !stars.isNone();
    stage->star = stars.whole();
    stage->star2 = starsOf(visit, stage->id).second;
    stage->star3 = starsOf(visit, stage->id).third;
    // Plain stages skip this part. For an elite one attemptsLeft must hold a value, as it is
    // dereferenced, and a price of 0 goes out once no purchase is left today.
    if (const auto elite = as<BossInstanceNodeDto>(stage)) {
        elite->remainCount = *attemptsLeft(visit, *elite);
        if (!mayBuyAttempt(visit, elite->id)) elite->depletePoint = 0;
    }
    return stage;
}

template<class Stage> Many<Ref<Stage>> stagesOf(Visit& visit, const char* map) {
    const auto stages = visit.world.list<Stage>(visit.world["stages"][map]);
    // The list holds references, so the progress written here shows in the list returned.
    for (const auto& stage : stages) withProgress(visit, stage);
    return stages;
}

Ref<BossInstanceDto> eliteMap(Visit& visit) {
    const auto map = make<BossInstanceDto>();
    map->intances = stagesOf<BossInstanceNodeDto>(visit, "elite");
    return map;
}

Ref<AllInstanceDto> allInstances(Visit& visit) {
    const Value& file = visit.world["stages"];
    const auto areas = visit.world.list<AreaDto>(file["areas"]);
    for (const auto& stage : stagesOf<InstanceDto>(visit, "main")) {
        // The result of the search is dereferenced at once, so the areaId of a main stage must
        // name one of the areas in the file.
        AreaDto& area = **std::ranges::find(areas, stage->areaId, &AreaDto::id);
        area.instances.push_back(stage);
        // Later stages overwrite earlier ones, so the area's last stage in file order decides:
        // passed, passed, not passed leaves the area not passed.
        area.pass = stage->pass;
    }
    const auto all = make<AllInstanceDto>();
    all->areas = listOf(areas);
    all->bssses = eliteMap(visit);
    all->equips = visit.world.record<EquipInstanceDto>(file["equipCounts"]);
    all->equips->intances = stagesOf<InstanceDto>(visit, "equip");
    // The client wants attempts used and not attempts left: with a total of 5 and 3 left this
    // gives 2. The count is read from the first equip stage, so that map may not be empty.
    all->equips->challengeCount = all->equips->totalCount - *attemptsLeft(visit, *all->equips->intances[0]);
    return all;
}

Ref<InstanceDto> instanceInfo(Visit& visit, int id) { return withProgress(visit, stageOf(id)); }

Ref<InstanceClearResult> sweep(Visit& visit, int stageId, int runs) {
    const auto stage = instanceInfo(visit, stageId);
    // The upper bound is at least 1, so a single run gets past this line even when longestSeries
    // gives 0, and is judged by the more telling refusals below. In that case 2 runs are refused
    // here.
    if (runs < 1 || runs > std::max(1, longestSeries(*stage, attemptsLeft(visit, *stage))))
        throw Refusal(Errors::PARAM_IS_NULL_OR_ERROR, "扫荡次数有误");
    if (!stage->pass) throw Refusal(Errors::INSTANCE_NOT_PASS, "通关后才能扫荡");
    requireLevel(visit, visit.config().CLEAR_INSTANCE_GRADE, "等级不足，不能扫荡", Errors::CLEAR_GRADE_LIMIT);
    if (runs > 1 && !privilege(visit, StaticVip::VipLogic_ManyTimesClearInstance))
        throw Refusal(Errors::VIP_LEVEL_LOW, "VIP等级不足，不能连续扫荡");
    requireOpen(visit, *stage, runs);
    // The whole series is paid at once, before the first win: 3 runs at 6 stamina cost 18.
    visit.pay(STAMINA, stage->needStrength * runs);

    const auto result = make<InstanceClearResult>();
    // The grade is read before the runs and again after them, so the reply shows both sides of a
    // rise. The runs are won with the stars already held.
    result->beforeGrade = visit.player().grade;
    for (int run = 0; run < runs; ++run)
        result->petOrItems.push_back(winStage(visit, stageId, starsOf(visit, stageId))->petOrItemDto);
    result->afterGrade = visit.player().grade;
    return result;
}

Ref<BossInstanceDto> buyAttempt(Visit& visit, int stageId) {
    // The cast gives null for a stage of another map, which is how a main or equip stage is told
    // apart.
    const auto stage = as<BossInstanceNodeDto>(stageOf(stageId));
    if (!stage) throw Refusal(Errors::INSTANCE_NOT_EXIST, "这不是精英副本");
    // Asked for 0 runs and not for 1, since a purchase goes ahead only when no attempt is left.
    requireOpen(visit, *stage, 0);
    // A new day has begun, or he has bought it already and missed the answer.
    if (*attemptsLeft(visit, *stage) > 0) return eliteMap(visit);
    if (!mayBuyAttempt(visit, stageId)) throw Refusal(Errors::BOSS_INSTANCE_BUY_TIMES_LIMIT, "购买次数已用完！");
    visit.pay(DIAMONDS, stage->depletePoint);
    // Two records follow the payment: this one counts towards today's purchase limit, and a use of
    // minus one below gives the attempt back.
    visit.today<BoughtAttempts>().stages.push_back(stageId);
    useAttempts(visit, *stage, -1);
    return eliteMap(visit);
}

// Adds up the account's stars over the main and elite stages of one area, skipping those whose
// "repeat" flag is not set. Stages with 3 and 2 stars give 5, which is what chests compare with
// their own demand.
int starsIn(Visit& visit, int areaId) {
    int stars = 0;
    for (const char* map : {"main", "elite"})
        for (const Value& stage : visit.world["stages"][map].items())
            if (stage["areaId"].whole() == areaId && stage["repeat"].flag())
                stars += visit.account().stages[stage["id"].toText()].whole();
    return stars;
}

// This text is what the account's taken list keeps, such as "chest 2/1" for area 2 and index 1. A
// change of its form would make opened chests look unopened.
std::string chestName(int areaId, int index) { return "chest " + std::to_string(areaId) + "/" + std::to_string(index); }

Many<Ref<AreaStarBoxListDto>> chests(Visit& visit) {
    auto areas = visit.world.list<AreaStarBoxListDto>(visit.world["stages"]["chests"]);
    for (const auto& area : areas) {
        area->star = starsIn(visit, area->areaId);
        for (const auto& chest : area->starBox->itemsOf<AreaStarBoxDto>()) {
            // The order matters: enough stars make a chest drawable, and the check for a taken one
            // comes second so that it wins. A chest that meets neither condition keeps the state
            // of its row.
            if (area->star >= chest->star) chest->state = AreaStarBoxDto::AreaStarBoxState_CANDRAW;
            if (visit.hasTaken(chestName(area->areaId, chest->index)))
                chest->state = AreaStarBoxDto::AreaStarBoxState_ISDRAW;
        }
    }
    return areas;
}

Ref<PetOrItemDto> openAreasChest(Visit& visit, int areaId, int index) {
    for (const auto& area : chests(visit)) {
        for (const auto& chest : area->starBox->itemsOf<AreaStarBoxDto>()) {
            if (area->areaId != areaId || chest->index != index) continue;
            if (chest->state == AreaStarBoxDto::AreaStarBoxState_CANNOT)
                throw Refusal(Errors::INSTANCE_AREA_STAR_NOT_ENOUGH, "副本星数不足无法领取");
            if (chest->state == AreaStarBoxDto::AreaStarBoxState_ISDRAW)
                throw Refusal(Errors::BATTLE_BOX_HAS_OPEN, "已领取过奖励");
            // Marked as taken before the goods are given, so the next listing shows it as drawn
            // and a repeated request is refused above.
            visit.account().taken.push_back(chestName(areaId, index));
            return visit.give(chest->items);
        }
    }
    throw Refusal(Errors::BATTLE_BOX_NOT_EXIST, "宝箱不存在");
}

// Shares the taken list with the chests; the different first word keeps the two kinds of names
// from colliding.
std::string treasureName(int wareId) { return "treasure " + std::to_string(wareId); }

Many<Ref<TreasureStoreDto>> treasures(Visit& visit) {
    const auto offers = visit.world.list<TreasureStoreDto>(visit.world["stages"]["treasures"]);
    for (const auto& offer : offers) {
        // A win over the offer's stage opens it, with no regard to stars. The purchase is looked
        // at last, so a bought treasure doesn't show as open again.
        offer->state =
            visit.account().stages.has(std::to_string(offer->instanceId)) ? TreasureState::OPEN : TreasureState::LOCKED;
        if (visit.hasTaken(treasureName(offer->wareId))) offer->state = TreasureState::BOUGHT;
    }
    return offers;
}

Ref<PetOrItemDto> buyTreasure(Visit& visit, int wareId) {
    for (const auto& offer : treasures(visit)) {
        if (offer->wareId != wareId) continue;
        if (offer->state == TreasureState::LOCKED) throw Refusal(Errors::INSTANCE_NOT_PASS, "需战胜Boss才能购买");
        if (offer->state == TreasureState::BOUGHT) throw Refusal(Errors::INSTANCE_HAS_REWARD, "已领取过奖励");
        // The price is read from the offer's discount. Payment comes before the mark, so if it
        // throws, the treasure stays for sale.
        const auto paid = visit.pay(DIAMONDS, diamondsIn(offer->discount).value());
        visit.account().taken.push_back(treasureName(wareId));
        return visit.give(offer->packUnitDtos, paid);
    }
    throw Refusal(Errors::STORE_ITEM_NOT_EXIST, "宝藏不存在");
}

void winUpTo(Visit& visit, Words& words) {
    const int last = words.number();
    const auto& stages = visit.world["stages"]["main"].items();
    // Checked before the first win, because a wrong number would otherwise run through the whole
    // map and win everything on it.
    if (std::ranges::count(stages, last, [](const Value& stage) { return stage["id"].whole(); }) == 0)
        throw std::runtime_error("the main map has no such stage");
    // Goes by the order of the map and not by the size of the ids, and leaves stages already won
    // as they are. With 1, 2, 3, 4 on the map and 1 won, asking for 3 wins 2 and 3.
    for (const Value& stage : stages) {
        const int id = stage["id"].whole();
        if (!visit.account().stages.has(std::to_string(id))) winStage(visit, id);
        if (id == last) return;
    }
}

const Feature campaignAnswers("campaign", [](Answers& answers) {
    answers.on(PveBattleAction::allInstances, allInstances);
    answers.on(PveBattleAction::instanceInfo, instanceInfo);
    answers.on(PveBattleAction::clearInstance, sweep);
    answers.on(PveBattleAction::buyBossInsttanceTimes, buyAttempt);
    answers.on(PveBattleAction::allAreaStarBox, [](Visit& visit) { return listOf(chests(visit)); });
    answers.on(PveBattleAction::drawAreaStarBox, openAreasChest);
    answers.on(StoreAction::listTreasureStore, [](Visit& visit) { return listOf(treasures(visit)); });
    answers.on(StoreAction::buyTreasureStore, buyTreasure);
    answers.command("win STAGE               wins all stages of the main map up to this one", winUpTo);
});

} // namespace
} // namespace zizod::practice
