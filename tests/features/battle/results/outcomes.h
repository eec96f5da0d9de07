#pragma once

#include "features/battle/results/battle_result_data.h"
#include "game/data/pet_team_data.h"
#include "messages/round.h"

/// Ends of battles, made of the signed-in player's own heroes and the world's items.
namespace zizod::outcomes {

/// The player's team as a side of a battle.
Ref<BattleMemberDto> side(const std::string& name);
/// So many of the common items, as a reward that changes nothing.
Ref<PetOrItemDto> loot(int count);

/// The first stage, won with these stars. The second hero has reached a new level.
BattleResultData wonStage(const std::string& stars = "1,1,1");
/// A won team battle, whose second chest costs 50 diamonds.
BattleResultData wonTeamBattle();
BattleResultData of(BattleType type, int kind, bool won, Ref<RewardResult> reward = {});

/// Shows an empty battle and ends it so.
void endBattle(const BattleResultData& result);

/// A record with what the step writes into it.
template<class Kind> Ref<Kind> with(std::type_identity_t<std::function<void(Kind&)>> fill) {
    const auto record = make<Kind>();
    fill(*record);
    return record;
}

} // namespace zizod::outcomes
