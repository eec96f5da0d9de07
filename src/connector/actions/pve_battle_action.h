/*
 * Declares the queries for stages, the ways into a battle, the moves within it and the ways to
 * clear a stage without playing. A battle starts with startBattle or one of the enter calls, goes
 * on with the moves and closes with exitBattle, which brings the reward.
 */
#pragma once

#include "connector/request.h"
#include "messages/backpack.h"
#include "messages/battle.h"
#include "messages/campaign.h"
#include "messages/round.h"

namespace zizod {

/// Stages, and every move of a battle that the server plays.
REQUEST_FAMILY(PveBattleAction, "/pvebattle/") {
    REPEATABLE(AllInstanceDto, allInstances);
    REPEATABLE(GeneralResponse, areas);
    REPEATABLE(GeneralResponse, instances, (int32_t, areaId));
    REPEATABLE(GeneralResponse, bossInstances);
    REQUEST(BossInstanceDto, buyBossInsttanceTimes, (int32_t, instanceId));
    REPEATABLE(InstanceDto, instanceInfo, (int32_t, instanceId));
    REQUEST(PveBattleDto, startBattle, (int32_t, instanceId));
    REQUEST(GeneralResponse, openBox, (int32_t, instanceId));
    // Table and zizod indices alternate: table 3 with zizod 5 and table 4 with zizod 6 are sent as
    // 3, 5, 4, 6. All four are int32_t, so a wrong order still compiles.
    REPEATABLE(PveRoundResult, putZizod, (int32_t, tableIndex1), (int32_t, zizodIndex1), (int32_t, tableIndex2),
               (int32_t, zizodIndex2));
    REPEATABLE(PveRoundResult, pass);
    REPEATABLE(PveRoundResult, idle);
    REPEATABLE(GeneralResponse, ai);
    REPEATABLE(ActiveSkillResult2, activeSkill, (std::string, petId), (TextMap, params, = {}));
    // Brings several round results at once, where pass and idle bring one.
    REPEATABLE(ListDto, skip); // of PveRoundResult
    REPEATABLE(RewardResult, exitBattle);
    // Counts by zizodIndex, whereas changeTableJoker counts by tableIndex.
    REQUEST(GeneralResponse, changeJoker, (int32_t, zizodIndex));
    REQUEST(GeneralResponse, changeTableJoker, (int32_t, tableIndex));
    REPEATABLE(AbstractBattleDto, refreshBattle);
    REQUEST(InstanceClearResult, clearInstance, (int32_t, instanceId), (int32_t, count));
    REPEATABLE(GeneralResponse, equipInstance);
    REQUEST(GeneralResponse, enterEquipInstance, (int32_t, instanceId));
    REQUEST(GeneralResponse, equipInstancePayTimes);
    REQUEST(GeneralResponse, equipInstanceReset);
    // Has an answer type of its own; the world boss, expedition and guild boss battles answer with
    // a PvpBattleDto, although they belong to this family.
    REQUEST(PvpBattleForItemDto, enterPartyInstance, (int32_t, partyId), (int32_t, groupId));
    REQUEST(PvpBattleDto, enterWorldBossInstance, (int32_t, partyId));
    REQUEST(PvpBattleDto, enterExpedition, (int32_t, pointId));
    REPEATABLE(ListDto, allAreaStarBox); // of AreaStarBoxListDto
    REPEATABLE(GeneralResponse, areaStarBoxInfo, (int32_t, areaId));
    REQUEST(PetOrItemDto, drawAreaStarBox, (int32_t, areaId), (int32_t, index));
    REQUEST(PvpBattleDto, enterSociatyBoss, (int32_t, bossId));
    REQUEST(PetOrItemDto, tradeBattleResult);
    // Takes no count, unlike clearInstance, but gives the same answer type.
    REQUEST(InstanceClearResult, clearPartyInstance, (int32_t, partyId), (int32_t, groupId));
};

} // namespace zizod
