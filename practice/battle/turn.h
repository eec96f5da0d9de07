#pragma once

#include "practice/battle/fight.h"

namespace zizod::practice {

/// What a side does with its turn, after its casts.
struct Move {
    enum Kind { lay, pass, wait };

    Kind kind = pass;
    std::array<int32_t, 4> pos{}; ///< For `lay`: cell, hand slot, cell, hand slot.

    bool operator==(const Move&) const = default;
};

/// What came of a move. A pass and a wait have neither.
struct Played {
    Ref<PutZizodResult> put;
    Ref<BattleResult> result;
};

/// Energy comes, burns and cures work, effects grow older. This may end the battle.
Ref<SkillStatusResult> beginTurn(Fight& fight, Side& side);

/// Throws a `Refusal` unless the side may make this move.
void checkMove(Fight& fight, const Side& side, const Move& move);
Played play(Fight& fight, Side& side, const Move& move);

/// Jokers turn back, a full table is dealt anew, the hand is filled. Empty when the hand is all that changed.
Ref<ZizodResetResult> endTurn(Fight& fight, Side& side);

Ref<SendZizodResult> handOf(const Side& side);

} // namespace zizod::practice
