#pragma once

#include "game/data/fetched.h"
#include "messages/activity.h"
#include "messages/campaign.h"
#include "messages/envelope.h"

namespace zizod {

/// The campaign: its three maps, the star chests and treasure offers on them, and the activity instances.
class InstanceData {
public:
    static constexpr auto UPDATE_SPECIAL_INSTANCE = "UPDATE_SPECIAL_INSTANCE";
    static constexpr auto UPDATE_BOXS = "UPDATE_BOXS";
    static constexpr auto UPDATE_PRECIOUS = "UPDATE_PRECIOUS";

    static void saveMainAreaList(const Ref<ListDto>& areas);
    static void saveBossAreaList(const Ref<BossInstanceDto>& map);
    static void saveEquipAreaList(const Ref<EquipInstanceDto>& map);
    /// Looks on the main map, then the elite map, then the equipment map.
    static Ref<InstanceDto> getInstanceById(int id);
    /// Looks on one map only: 0 main, 1 elite, 2 equipment.
    static Ref<InstanceDto> getInstanceByTypeAndId(int type, int id);
    /// Whether all stages of a list such as "9002,9003" are passed. An id that names no stage counts as passed.
    static bool isPreInstancePass(const std::string& stageIds);

    /// Hands over a stage's whole record: inside the call when it is held, else once it has been fetched.
    static void getDetialInstnceInfoById(int id, Callback<Ref<InstanceDto>> done);
    static bool hasInstnceInfoById(int id);

    /// Stores the activity instances and posts `UPDATE_SPECIAL_INSTANCE`.
    static void recevieSpecialData(const Ref<ListDto>& instances);
    static void requestSpecialData(Callback<> done = {});
    static const std::vector<Ref<PartyInstanceDto>>& specialList();
    static Ref<PartyInstanceDto> getSpecialDataById(int id);
    /// Takes one of its attempts off, and posts `UPDATE_SPECIAL_INSTANCE`.
    static void useSpecialAttempt(int id);

    /// These two fetch their list unless it is held, then call `done`.
    static void requestBox(bool isClear = false, Callback<> done = {});
    static void requestPrecious(bool isClear = false, Callback<> done = {});
    static const Fetched<AreaStarBoxListDto>& boxes();
    static const Fetched<TreasureStoreDto>& treasures();
    static void treasureOffered(Ref<TreasureStoreDto> push);
    /// The offer that the server has pushed last, for the map to announce. It is handed out once.
    static Ref<TreasureStoreDto> takeNewTreasure();
};

} // namespace zizod
