/*
 * Holds the campaign's three maps for the session, answers where the player stands on them, and
 * enters the results of battles. The save methods bring the server's lists into one form, areas
 * that each have at least one stage, and the queries rely on that when they read an area's first
 * or last stage without a check. Details of single stages are cached apart from the maps, so
 * `enterResult` has to update both. Changes of the equipment attempts are posted, so that views
 * can follow.
 */
#include "features/campaign/data/instance_data.h"

#include "base/text.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/connector_manager.h"
#include "rules/stages.h"
#include "shell/on.h"
#include "shell/records/rows.h"

#include <array>

namespace zizod {

namespace {

using Areas = std::vector<Ref<AreaDto>>;

struct Maps {
    std::array<Areas, 3> areas; // None is without a stage, or has an empty place.
    // Like `areas`, indexed by `MapType`; 0 stands for no stage.
    std::array<int, 3> remembered = {};
    std::map<int, Ref<InstanceDto>> details;
    // Never null, so the getters can read it before anything has been fetched.
    Ref<EquipInstanceDto> equipment = make<EquipInstanceDto>();
    bool passArea = false;
};

Maps& maps() { return Session::get<Maps>(); }

// An area is created only along with its first stage, so none is empty. Stages of the areas 7, 3,
// 7 give area 3 with one stage and area 7 with two, in the order in which they came.
template<class Map> Areas groupByArea(const Ref<Map>& map) {
    if (!map) return {};
    Areas areas;
    for (const auto& stage : present(map->intances)) {
        auto area = firstWith(areas, &AreaDto::id, stage->areaId);
        if (!area) {
            area = areas.emplace_back(make<AreaDto>());
            area->id = stage->areaId;
            area->name = stage->areaName;
        }
        area->instances.push_back(stage);
    }
    std::ranges::sort(areas, {}, [](const auto& area) { return area->id; });
    return areas;
}

std::optional<StagePlace> findOn(MapType map, int id) {
    for (const auto& area : maps().areas[map])
        if (const auto stage = firstWith(area->instances, &InstanceDto::id, id)) return StagePlace{map, area, stage};
    return {};
}

/// An elite stage that can't be repeated is only a sight on the way.
bool isToBeWon(const InstanceDto& stage) { return !stage.pass && (stage.repeat || stage.type != BOSS_MAP); }

// A repeatable stage stays open after its win, but either kind needs its preceding stages passed.
bool canFight(const InstanceDto& stage) {
    return (stage.repeat || isToBeWon(stage)) && InstanceData::isPreInstancePass(stage.preInstanceId);
}

/// A goal that an earlier battle has met still counts.
void enterWin(InstanceDto& stage, const std::string& stars) {
    // The first field is not read, and a missing one counts as not met. "1,0,1" gives 1 + 0 + 1 =
    // 2 stars; if an earlier win had met the second goal, it gives 3.
    const auto fields = split(stars, ',');
    const auto met = [&](size_t goal) { return goal < fields.size() && trimmed(fields[goal]) == "1"; };
    stage.pass = true;
    stage.star2 |= met(1);
    stage.star3 |= met(2);
    stage.star = std::max(stage.star, 1 + stage.star2 + stage.star3);
}

} // namespace

void InstanceData::receive(const AllInstanceDto& campaign) {
    saveMainAreaList(campaign.areas);
    saveBossAreaList(campaign.bssses);
    saveEquipAreaList(campaign.equips);
    receiveSpecialData(campaign.partys);
}

void InstanceData::fetchAnew() {
    // A timeout asks again, and the answer to the earlier request is still stored if it arrives
    // late. `catchUp` does not wait for either.
    ConnectorManager::request(PveBattleAction::allInstances(), "",
                              {.onSuccess = receive, .onTimeout = fetchAnew, .quiet = true, .onLate = receive});
    catchUp();
}

void InstanceData::saveMainAreaList(const Ref<ListDto>& areas) {
    auto& main = maps().areas[COMMON_MAP] = itemsOf<AreaDto>(areas);
    // Empty places must go first, since the next step reads the type of each area's first stage.
    for (const auto& area : main) std::erase(area->instances, Ref<InstanceDto>());
    std::erase_if(main,
                  [](const auto& area) { return area->instances.empty() || area->instances[0]->type != COMMON_MAP; });
}

void InstanceData::saveBossAreaList(const Ref<BossInstanceDto>& map) { maps().areas[BOSS_MAP] = groupByArea(map); }

void InstanceData::saveEquipAreaList(const Ref<EquipInstanceDto>& map) {
    maps().equipment = map ? map : make<EquipInstanceDto>();
    maps().areas[EQUIP_MAP] = groupByArea(map);
    post(UPDATE_EQUIP_ATTEMPTS);
}

Areas InstanceData::visibleAreas(MapType map) {
    const Areas& all = maps().areas[map];
    const auto finished = [](const auto& area) { return area->instances.back()->pass; };
    // `base()` of the reverse search points just behind the last finished area. With areas 1 and 3
    // of five finished, 1, 3 and 4 are visible. If none is finished it is the first area, and if
    // the last one is, it is the end and adds nothing.
    const auto next = std::find_if(all.rbegin(), all.rend(), finished).base();
    Areas visible;
    for (auto area = all.begin(); area != all.end(); ++area)
        if (area == all.begin() || area == next || finished(*area)) visible.push_back(*area);
    return visible;
}

int InstanceData::equipAttemptsLeft() {
    const EquipInstanceDto& equipment = *maps().equipment;
    // Reckoned in `double` so that the subtraction can't overflow. With 5 in total, 2 used leave 3
    // and 7 used leave 0.
    return toWhole(std::max(0.0, double(equipment.totalCount) - std::max(equipment.challengeCount, 0)));
}

int InstanceData::sEquipBuyTimes() { return maps().equipment->payCount; }

int InstanceData::sEquipBuyLimitTimes() { return maps().equipment->payMaxQuota; }

int InstanceData::sEquipBuyCost() { return maps().equipment->depletePoint; }

int InstanceData::sEquipCurInstanceId() { return maps().equipment->parentInstanceId; }

void InstanceData::useEquipAttempts(int count) {
    int32_t& used = maps().equipment->challengeCount;
    used = toWhole(double(used) + count);
    post(UPDATE_EQUIP_ATTEMPTS);
}

void InstanceData::useEliteAttempts(BossInstanceNodeDto& stage, int count) {
    // Stops at zero and, unlike `useEquipAttempts`, posts nothing.
    stage.remainCount = toWhole(std::max(0.0, double(stage.remainCount) - count));
}

std::optional<StagePlace> InstanceData::getJumpInfoById(int id) {
    for (const MapType map : {COMMON_MAP, BOSS_MAP, EQUIP_MAP})
        if (auto place = findOn(map, id)) return place;
    return {};
}

Ref<InstanceDto> InstanceData::getInstanceById(int id) {
    const auto place = getJumpInfoById(id);
    return place ? place->stage : nullptr;
}

Ref<InstanceDto> InstanceData::getInstanceByTypeAndId(int type, int id) {
    // The type is checked before the cast because it becomes an index into the three maps.
    const auto place = type >= COMMON_MAP && type <= EQUIP_MAP ? findOn(MapType(type), id) : std::nullopt;
    return place ? place->stage : nullptr;
}

bool InstanceData::isPreInstancePass(const std::string& stageIds) {
    return allPassed(stageIds, [](int id) {
        const auto stage = getInstanceById(id);
        return !stage || stage->pass;
    });
}

bool InstanceData::showBossInstance() {
    const auto stage = furthestStage(BOSS_MAP);
    // `furthestStage` falls back to the first stage when none can be fought, so its result has to
    // be tested again.
    return stage && canFight(*stage);
}

Ref<InstanceDto> InstanceData::furthestStage(MapType map) {
    Ref<InstanceDto> furthest;
    for (const auto& area : maps().areas[map])
        for (const auto& stage : area->instances)
            if (!furthest || canFight(*stage)) furthest = stage;
    return furthest;
}

// Does not ask whether the preceding stages are passed, so the stage may still be closed.
Ref<InstanceDto> InstanceData::getCurInstance(const AreaDto& area) {
    for (const auto& stage : area.instances)
        if (isToBeWon(*stage)) return stage;
    return {};
}

int InstanceData::getNextInstanceIdByType(MapType map) {
    const Areas& all = maps().areas[map];
    for (const auto& area : all)
        if (const auto stage = getCurInstance(*area)) return stage->id;
    return all.empty() ? 0 : all.back()->instances[0]->id;
}

bool InstanceData::enterResult(const StagePlace& place, bool won, const std::string& stars) {
    InstanceDto& stage = *place.stage;
    // Its attempts have changed.
    if (stage.type == BOSS_MAP) forgetDetail(stage.id);
    // Must be read before `enterWin` sets `pass`. A loss or a repeated win makes it false and
    // thereby clears `passArea` as well.
    const bool firstWin = won && !stage.pass;
    maps().passArea = firstWin && stage.spine > 0;
    if (won) {
        if (stage.type == EQUIP_MAP) useEquipAttempts(1);
        enterWin(stage, stars);
        // The detail is a record of its own that may know of more stars than the map does, so the
        // higher count is taken over. For an elite stage it has just been dropped.
        if (const auto detail = maps().details.find(stage.id); detail != maps().details.end()) {
            enterWin(*detail->second, stars);
            stage.star = std::max(stage.star, detail->second->star);
        }
        // Counts only after the stage has its new stars.
        countStars(*place.areaDto);
        if (stage.spine > 0) unlockTreasure(stage.id);
    }
    const bool complete = std::ranges::all_of(place.areaDto->instances, [](const auto& other) { return other->pass; });
    // The win that completes an area leaves 0, so the map is free to move on; a later battle in
    // that area, won or lost, leaves the stage's id.
    maps().remembered[place.mapType] = complete && !firstWin ? stage.id : 0;
    return firstWin;
}

bool InstanceData::takePassArea() { return std::exchange(maps().passArea, false); }

int InstanceData::rememberedStage(MapType map) { return maps().remembered[map]; }

void InstanceData::clearRecord() { maps().remembered = {}; }

void InstanceData::getDetailInstanceInfoById(int id, Callback<Ref<InstanceDto>> done) {
    // A held record is handed over before this method returns, so callers must be ready for `done`
    // to run at once.
    if (hasInstanceInfoById(id)) return done.once(maps().details[id]);
    ask(PveBattleAction::instanceInfo(id)).then(Session::scope(), [done](InstanceDto& stage) {
        // Stored first, so that `done` already finds the record in the cache.
        updateDetialInfo(&stage);
        done.once(&stage);
    });
}

void InstanceData::updateDetialInfo(const Ref<InstanceDto>& detail) {
    if (detail) maps().details[detail->id] = detail;
}

bool InstanceData::hasInstanceInfoById(int id) { return maps().details.contains(id); }

void InstanceData::forgetDetail(int id) { maps().details.erase(id); }

void InstanceData::resetDetail() { maps().details.clear(); }

void InstanceData::beginDay() {
    // Only the counts of attempts used and bought are reset, which makes `equipAttemptsLeft` equal
    // to the total again.
    maps().equipment->challengeCount = maps().equipment->payCount = 0;
    post(UPDATE_EQUIP_ATTEMPTS);
}

void InstanceData::dayCountsChanged() {
    resetDetail();
    requestSpecialData();
}

} // namespace zizod
