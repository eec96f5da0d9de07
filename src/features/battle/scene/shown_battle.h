#pragma once

#include "base/scope.h"
#include "features/battle/results/battle_result_data.h"

namespace zizod {

class EffectPool;

/// What the scene makes of a record from the server, which itself stays untouched.
struct ShownBattle {
    explicit ShownBattle(const Ref<AbstractBattleDto>& given);

    /// Who fights whom in which kind of battle.
    BattleResultData describe() const;
    /// Fetches the figures and sounds that its rounds may need, and keeps them while the owner lives. The pool
    /// learns the timing of their effects.
    void preload(Scope& owner, EffectPool& effects) const;

    /// A copy to be changed in place. The player is its `myMember`; it has both members, all cells and all slots.
    Ref<AbstractBattleDto> data;
    /// When a battle is resumed, `data` is the state before this round.
    Ref<RoundResult> replayed;
    /// The server has the player as its `antiMember`.
    bool swapped = false;
};

} // namespace zizod
