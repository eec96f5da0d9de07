#pragma once

#include "messages/round.h"
#include "practice/chance.h"
#include "rules/cards.h"

namespace zizod::practice {

/// Keeps the one pack of 52 cards and three jokers. What leaves the table or a hand is shuffled and dealt again once
/// the pack is empty.
class Dealer {
public:
    explicit Dealer(Chance& chance);

    /// Takes cards out of the pack that lie somewhere already.
    void withhold(const Cards& cards);

    /// Puts a new card into a place, whether it is empty or not.
    void renew(Ref<ZizodDto>& place);
    void discard(Ref<ZizodDto>& place);

    /// Fills the empty slots of the hand.
    void fill(BattleMemberDto& member);
    /// Takes all cards of the hand but the locked ones.
    void sweep(BattleMemberDto& member);
    /// Clears the table and deals the inner cells.
    void layTable(Cards& table);

private:
    Chance& chance_;
    Cards pack_, gone_;
};

/// Cards to be sent: they stay as they are when the battle goes on.
Many<Ref<ZizodDto>> copies(const Cards& cards);

} // namespace zizod::practice
