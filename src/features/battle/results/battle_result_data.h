#pragma once

#include "messages/battle.h"

namespace zizod {

/// Who plays the other side. It goes by the class of the battle's record.
enum class BattleType {
    stage,     ///< `PveBattleDto`: a stage of the campaign.
    serverRun, ///< `PvpBattleDto`: the server plays a stored line-up or a boss.
    realTime,  ///< `Pvp2BattleDto`: another player.
};

/// The outcome of a battle. The scene makes one for each record that it shows; the battle's end adds who won and what.
struct BattleResultData {
    BattleType battleType = BattleType::stage;
    int battleTypeClassification = 0; ///< A `PvpBattleType_` or `Pvp2BattleType_` constant; -1 for a stage.
    int instanceId = 0;               ///< The stage, or the `partyId` of an activity instance.
    bool isWin = false;
    Ref<RewardResult> rewardResult = {};
    Ref<BattleMemberDto> battleMemberDto1 = {}; ///< The player's own side.
    Ref<BattleMemberDto> battleMemberDto2 = {};
};

} // namespace zizod
