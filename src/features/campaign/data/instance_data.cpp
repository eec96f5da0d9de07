#include "features/campaign/data/instance_data.h"

#include "base/text.h"
#include "connector/actions/party_action.h"
#include "connector/actions/pve_battle_action.h"
#include "connector/actions/store_action.h"
#include "shell/on.h"
#include "shell/records/rows.h"

namespace zizod {

namespace {

using Stages = std::vector<Ref<InstanceDto>>;

struct Campaign {
    Stages main, elite, equipment;
    std::map<int, Ref<InstanceDto>> details;
    std::vector<Ref<PartyInstanceDto>> specials;
    Fetched<AreaStarBoxListDto> boxes;
    Fetched<TreasureStoreDto> treasures;
    Ref<TreasureStoreDto> newTreasure;
};

Campaign& campaign() { return Session::get<Campaign>(); }

template<class Map> Stages stagesOf(const Ref<Map>& map) {
    return map ? Stages(map->intances.begin(), map->intances.end()) : Stages();
}

} // namespace

void InstanceData::saveMainAreaList(const Ref<ListDto>& areas) {
    auto& main = campaign().main;
    main.clear();
    for (const auto& area : itemsOf<AreaDto>(areas)) {
        const auto stages = present(area->instances);
        if (!stages.empty() && stages.front()->type == InstanceDto::InstanceType_Main)
            main.insert(main.end(), stages.begin(), stages.end());
    }
}

void InstanceData::saveBossAreaList(const Ref<BossInstanceDto>& map) { campaign().elite = stagesOf(map); }

void InstanceData::saveEquipAreaList(const Ref<EquipInstanceDto>& map) { campaign().equipment = stagesOf(map); }

Ref<InstanceDto> InstanceData::getInstanceById(int id) {
    for (int type = InstanceDto::InstanceType_Main; type <= InstanceDto::InstanceType_Equip; ++type)
        if (auto stage = getInstanceByTypeAndId(type, id)) return stage;
    return {};
}

Ref<InstanceDto> InstanceData::getInstanceByTypeAndId(int type, int id) {
    const Stages* maps[] = {&campaign().main, &campaign().elite, &campaign().equipment};
    return type >= 0 && type < std::ssize(maps) ? firstWith(*maps[type], &InstanceDto::id, id) : nullptr;
}

bool InstanceData::isPreInstancePass(const std::string& stageIds) {
    return std::ranges::all_of(wholeNumbers(stageIds, ','), [](int id) {
        const auto stage = getInstanceById(id);
        return !stage || stage->pass;
    });
}

void InstanceData::getDetialInstnceInfoById(int id, Callback<Ref<InstanceDto>> done) {
    if (hasInstnceInfoById(id)) return done.once(campaign().details[id]);
    ask(PveBattleAction::instanceInfo(id)).then(Session::scope(), [id, done](InstanceDto& stage) {
        done.once(campaign().details[id] = &stage);
    });
}

bool InstanceData::hasInstnceInfoById(int id) { return campaign().details.contains(id); }

void InstanceData::recevieSpecialData(const Ref<ListDto>& instances) {
    campaign().specials = itemsOf<PartyInstanceDto>(instances);
    post(UPDATE_SPECIAL_INSTANCE);
}

void InstanceData::requestSpecialData(Callback<> done) {
    fetchInto(PartyAction::partyInstance(), "", recevieSpecialData, std::move(done));
}

const std::vector<Ref<PartyInstanceDto>>& InstanceData::specialList() { return campaign().specials; }

Ref<PartyInstanceDto> InstanceData::getSpecialDataById(int id) {
    return firstWith(specialList(), &PartyInstanceDto::id, id);
}

void InstanceData::useSpecialAttempt(int id) {
    if (const auto instance = getSpecialDataById(id); instance && instance->count > 0) --instance->count;
    post(UPDATE_SPECIAL_INSTANCE);
}

void InstanceData::requestBox(bool isClear, Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) {
        campaign().boxes = itemsOf<AreaStarBoxListDto>(reply);
        post(UPDATE_BOXS);
    };
    if (isClear) campaign().boxes.reset();
    fetchOnce(boxes(), PveBattleAction::allAreaStarBox(), "副本宝箱数据", keep, std::move(done));
}

void InstanceData::requestPrecious(bool isClear, Callback<> done) {
    const auto keep = [](const Ref<ListDto>& reply) {
        campaign().treasures = itemsOf<TreasureStoreDto>(reply);
        post(UPDATE_PRECIOUS);
    };
    if (isClear) campaign().treasures.reset();
    fetchOnce(treasures(), StoreAction::listTreasureStore(), "副本宝藏数据", keep, std::move(done));
}

const Fetched<AreaStarBoxListDto>& InstanceData::boxes() { return campaign().boxes; }

const Fetched<TreasureStoreDto>& InstanceData::treasures() { return campaign().treasures; }

void InstanceData::treasureOffered(Ref<TreasureStoreDto> push) { campaign().newTreasure = std::move(push); }

Ref<TreasureStoreDto> InstanceData::takeNewTreasure() { return std::exchange(campaign().newTreasure, nullptr); }

} // namespace zizod
