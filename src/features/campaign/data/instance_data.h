#pragma once

#include "game/data/fetched.h"
#include "messages/activity.h"
#include "messages/campaign.h"
#include "messages/envelope.h"

namespace zizod {

/// The numbers are also the `type` of the stages on each map.
enum MapType : int { COMMON_MAP, BOSS_MAP, EQUIP_MAP };

/// Where a stage lies.
struct StagePlace {
    MapType mapType;
    Ref<AreaDto> areaDto;
    Ref<InstanceDto> stage;
};

/// The campaign: its three maps, the star chests and treasure offers on them, and the activity instances.
class InstanceData {
public:
    static constexpr auto UPDATE_SPECIAL_INSTANCE = "UPDATE_SPECIAL_INSTANCE";
    static constexpr auto UPDATE_EQUIP_ATTEMPTS = "UPDATE_EQUIP_ATTEMPTS";
    static constexpr auto UPDATE_BOXS = "UPDATE_BOXS";
    static constexpr auto UPDATE_PRECIOUS = "UPDATE_PRECIOUS";

    static void receive(const AllInstanceDto& campaign);
    /// For when something may have changed unseen: fetches the maps and all that is held of them.
    static void fetchAnew();
    static void saveMainAreaList(const Ref<ListDto>& areas);
    static void saveBossAreaList(const Ref<BossInstanceDto>& map);
    static void saveEquipAreaList(const Ref<EquipInstanceDto>& map);
    /// The first area, those that are finished, and the one after the last of these.
    static std::vector<Ref<AreaDto>> visibleAreas(MapType map);
    /// Those that all equipment stages share.
    static int equipAttemptsLeft();
    static int sEquipBuyTimes();      ///< How many were bought today.
    static int sEquipBuyLimitTimes(); ///< How many can be.
    static int sEquipBuyCost();       ///< Of one, in diamonds.
    static int sEquipCurInstanceId(); ///< The equipment stage that the player has come to.
    static void useEquipAttempts(int count);
    /// Of one stage of the elite map.
    static void useEliteAttempts(BossInstanceNodeDto& stage, int count);

    static std::optional<StagePlace> getJumpInfoById(int id);
    /// Looks on the main map, then the elite map, then the equipment map.
    static Ref<InstanceDto> getInstanceById(int id);
    /// Looks on one map only: 0 main, 1 elite, 2 equipment.
    static Ref<InstanceDto> getInstanceByTypeAndId(int type, int id);
    /// Whether all stages of a list such as "9002,9003" are passed. An id that names no stage counts as passed.
    static bool isPreInstancePass(const std::string& stageIds);
    /// Whether the elite map has a stage to fight.
    static bool showBossInstance();
    /// The last stage of a map that the player can fight, or the first one while he can fight none.
    static Ref<InstanceDto> furthestStage(MapType map);
    /// The first stage of the area that is still to be won, if any.
    static Ref<InstanceDto> getCurInstance(const AreaDto& area);
    /// The stage at which play goes on; on a finished map the first of its last area, on an empty one 0.
    static int getNextInstanceIdByType(MapType map);

    /// Enters a battle's end into the stage, its area's chests and its offer. `stars` reads like "1,0,1".
    /// True for the stage's first win.
    static bool enterResult(const StagePlace& place, bool won, const std::string& stars);
    /// Whether the last result has beaten an area's boss for the first time. It says so once.
    static bool takePassArea();
    /// The stage at which a map opens, since the player has fought it again; 0 for none.
    static int rememberedStage(MapType map);
    static void clearRecord();

    /// Hands over a stage's whole record: inside the call when it is held, else once it has been fetched.
    static void getDetailInstanceInfoById(int id, Callback<Ref<InstanceDto>> done);
    static bool hasInstanceInfoById(int id);
    /// Takes a record in the place of the one that is held.
    static void updateDetialInfo(const Ref<InstanceDto>& detail);
    static void forgetDetail(int id);
    static void resetDetail();
    /// The equipment stages have their attempts back.
    static void beginDay();
    /// Drops the details, which tell of the elite stages' attempts, and fetches the activity instances anew.
    static void dayCountsChanged();

    /// Stores the activity instances and posts `UPDATE_SPECIAL_INSTANCE`.
    static void receiveSpecialData(const Ref<ListDto>& instances);
    /// Fetches them. If that fails they are soon asked for again, by themselves, as they are whenever the world's boss
    /// comes or goes.
    static void requestSpecialData(Callback<> done = {});
    static const std::vector<Ref<PartyInstanceDto>>& specialList();
    static Ref<PartyInstanceDto> getSpecialDataById(int id);
    /// Takes an instance in the place of the one with its id, and tells nobody.
    static void setSpecialData(const Ref<PartyInstanceDto>& instance);
    /// The same, once the list has been fetched if there is none.
    static void getSpecialById(int id, Callback<Ref<PartyInstanceDto>> done);
    static Ref<PartyInstanceDto> getWorldBoss();
    /// Whole seconds since the list was stored, which is when its countdowns were right.
    static int getBossDelayTime();
    /// Marks the one buff that the instance sells as bought, and posts `UPDATE_SPECIAL_INSTANCE`.
    static void setInspire(int id);
    /// Takes one of its attempts off, and posts `UPDATE_SPECIAL_INSTANCE`.
    static void useSpecialAttempt(int id);

    /// These two fetch their list unless it is held, then call one of the steps.
    static void requestBox(bool isClear = false, Callback<> done = {}, Callback<> failed = {});
    static void requestPrecious(bool isClear = false, Callback<> done = {}, Callback<> failed = {});
    /// After a lost link: drops the details, and fetches the chests and offers anew if they are held.
    static void catchUp();

    static Ref<AreaStarBoxListDto> getBoxByAreaId(int areaId);
    /// Opens the chest with that `index`.
    static void requestGetBox(int areaId, int index, Callback<> done = {});
    /// Whether the chest to which the tutorial leads is open. Asks for the chests, once, while they are missing.
    static bool isGotBox();

    static Ref<TreasureStoreDto> getTreasureDtoByWareId(int wareId);
    static Ref<TreasureStoreDto> getTreasureDtoByInstanceId(int instanceId);
    static void buyTreasure(int wareId, Callback<> done = {});
    static void treasureOffered(Ref<TreasureStoreDto> push);
    /// The offer that the server has pushed last. It is handed out once.
    static Ref<TreasureStoreDto> takeNewTreasure();

private:
    static void countStars(const AreaDto& area);
    static void unlockTreasure(int instanceId);
};

} // namespace zizod
