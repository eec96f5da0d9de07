/*
 * Declares the moves of a battle between players. Many mirror PveBattleAction by name and
 * parameters but answer with PvpRoundResult, so the two families cannot share a handler for those
 * results.
 */
#pragma once

#include "connector/request.h"
#include "messages/battle.h"
#include "messages/battle_room.h"
#include "messages/round.h"

namespace zizod {

/// The moves of a real-time battle.
REQUEST_FAMILY(PvpBattleAction, "/pvpbattle/") {
    REPEATABLE(GeneralResponse, exitRoom);
    REPEATABLE(GeneralResponse, mora, (int32_t, moraValue));
    // The indices alternate as in PveBattleAction: table, zizod, table, zizod.
    REPEATABLE(PvpRoundResult, putZizod, (int32_t, tableIndex1), (int32_t, zizodIndex1), (int32_t, tableIndex2),
               (int32_t, zizodIndex2));
    REPEATABLE(PvpRoundResult, pass);
    REPEATABLE(PvpRoundResult, idle);
    REPEATABLE(GeneralResponse, ai);
    // Answers with a GeneralResponse, not with the RewardResult that the other family gives.
    REPEATABLE(GeneralResponse, exitBattle);
    REPEATABLE(ActiveSkillResult2, activeSkill, (std::string, petId), (TextMap, params, = {}));
    REQUEST(GeneralResponse, changeJoker, (int32_t, zizodIndex));
    REQUEST(GeneralResponse, changeTableJoker, (int32_t, tableIndex));
    REPEATABLE(AbstractBattleDto, refreshBattle);
    REPEATABLE(GeneralResponse, ready);
    REQUEST(BattleChatNotify, chat, (std::string, msg));
};

} // namespace zizod
