#include "connector/actions/pve_battle_action.h"
#include "connector/actions/store_action.h"
#include "practice/answers.h"
#include "practice/battle/challenges.h"
#include "practice/battle/stage_rewards.h"

namespace zizod::practice {
namespace {

enum TreasureState { LOCKED, OPEN };

template<class Stage> Ref<Stage> withProgress(Visit& visit, const Ref<Stage>& stage) {
    const Value& stars = visit.account().stages[std::to_string(stage->id)];
    stage->pass = !stars.isNone();
    stage->star = stars.whole();
    stage->star2 = stage->star >= 2;
    stage->star3 = stage->star >= 3;
    if (const auto elite = as<BossInstanceNodeDto>(stage)) elite->remainCount = *attemptsLeft(visit, *elite);
    return stage;
}

template<class Stage> Many<Ref<Stage>> stagesOf(Visit& visit, const char* map) {
    const auto stages = visit.world.list<Stage>(visit.world["stages"][map]);
    for (const auto& stage : stages) withProgress(visit, stage);
    return stages;
}

Ref<AllInstanceDto> allInstances(Visit& visit) {
    const Value& file = visit.world["stages"];
    const auto areas = visit.world.list<AreaDto>(file["areas"]);
    for (const auto& stage : stagesOf<InstanceDto>(visit, "main")) {
        AreaDto& area = **std::ranges::find(areas, stage->areaId, &AreaDto::id);
        area.instances.push_back(stage);
        area.pass = stage->pass;
    }
    const auto all = make<AllInstanceDto>();
    all->areas = listOf(areas);
    all->bssses = make<BossInstanceDto>();
    all->bssses->intances = stagesOf<BossInstanceNodeDto>(visit, "elite");
    all->equips = visit.world.record<EquipInstanceDto>(file["equipCounts"]);
    all->equips->intances = stagesOf<InstanceDto>(visit, "equip");
    all->partys = as<ListDto>(visit.world.readyReply("/party/partyInstance"));
    return all;
}

Ref<InstanceDto> instanceInfo(Visit& visit, int id) { return withProgress(visit, stageOf(id)); }

int starsIn(Visit& visit, int areaId) {
    int stars = 0;
    for (const char* map : {"main", "elite"})
        for (const Value& stage : visit.world["stages"][map].items())
            if (stage["areaId"].whole() == areaId && stage["repeat"].flag())
                stars += visit.account().stages[stage["id"].toText()].whole();
    return stars;
}

std::string chestName(int areaId, int index) { return "chest " + std::to_string(areaId) + "/" + std::to_string(index); }

Many<Ref<AreaStarBoxListDto>> chests(Visit& visit) {
    auto areas = visit.world.list<AreaStarBoxListDto>(visit.world["stages"]["chests"]);
    for (const auto& area : areas) {
        area->star = starsIn(visit, area->areaId);
        for (const auto& chest : area->starBox->itemsOf<AreaStarBoxDto>()) {
            if (area->star >= chest->star) chest->state = AreaStarBoxDto::AreaStarBoxState_CANDRAW;
            if (visit.hasTaken(chestName(area->areaId, chest->index)))
                chest->state = AreaStarBoxDto::AreaStarBoxState_ISDRAW;
        }
    }
    return areas;
}

Ref<PetOrItemDto> openChest(Visit& visit, int areaId, int index) {
    for (const auto& area : chests(visit)) {
        for (const auto& chest : area->starBox->itemsOf<AreaStarBoxDto>()) {
            if (area->areaId != areaId || chest->index != index) continue;
            if (chest->state == AreaStarBoxDto::AreaStarBoxState_CANNOT)
                throw Refusal(Errors::INSTANCE_AREA_STAR_NOT_ENOUGH, "副本星数不足无法领取");
            if (chest->state == AreaStarBoxDto::AreaStarBoxState_ISDRAW)
                throw Refusal(Errors::BATTLE_BOX_HAS_OPEN, "已领取过奖励");
            visit.account().taken.push_back(chestName(areaId, index));
            return visit.give(chest->items);
        }
    }
    throw Refusal(Errors::BATTLE_BOX_NOT_EXIST, "宝箱不存在");
}

Ref<ListDto> treasures(Visit& visit) {
    const auto offers = visit.world.list<TreasureStoreDto>(visit.world["stages"]["treasures"]);
    for (const auto& offer : offers)
        offer->state = visit.account().stages.has(std::to_string(offer->instanceId)) ? OPEN : LOCKED;
    return listOf(offers);
}

const Feature feature("campaign", [](Answers& answers) {
    answers.on(PveBattleAction::allInstances, allInstances);
    answers.on(PveBattleAction::instanceInfo, instanceInfo);
    answers.on(PveBattleAction::allAreaStarBox, [](Visit& visit) { return listOf(chests(visit)); });
    answers.on(PveBattleAction::drawAreaStarBox, openChest);
    answers.on(StoreAction::listTreasureStore, treasures);
    answers.label(LabelDto::LabelEnum_Expedition,
                  [](Visit& visit) { return visit.player().grade >= visit.config().EXPEDITION_OPEN_LEVEL_LIMIT; });
});

} // namespace
} // namespace zizod::practice
