#pragma once

#include "features/battle/scene/card_row.h"

namespace zizod {

struct BattleMemberDto;

/// The four cards of one side.
class Hand : public CardRow {
public:
    static constexpr int SLOTS = 4;

    Hand(BattleScene& scene, Who who);

    /// The card flies to the cell and drops; it belongs to the table at once. When the first card of a move has
    /// landed, the scene posts `FIRST_CARD_LANDED` and the player's hand is dimmed.
    void putZizod(int slot, int cell, bool first = false);
    /// The same for a card that the player has already laid there: nothing moves. False when that can't be.
    bool handOver(int slot, int cell);

    /// Locks exactly these slots.
    void setLockZizod(const std::vector<int>& slots);
    /// The player's own cards are never shown face down.
    void setHiddenZizod(bool hidden);
    /// Veils the slots of the side that has to wait in a real-time battle.
    void showHandBans(bool shown);

private:
    BattleMemberDto& member() const;
    Cards& record() const override;
    const char* dealingSound(int cards) const override;
    void dress(ZizodPanel& card) override;
    void dressAll();
    void land(ZizodPanel& card, bool first);

    Who who_;
    Ref<Container> veils_;
};

} // namespace zizod
