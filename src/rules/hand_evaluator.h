#pragma once

#include "rules/cards.h"

#include <array>
#include <optional>
#include <span>

namespace zizod {

/// Tells which hand five cards make. Jokers are wild, and complete the best hand they can.
class HandEvaluator {
public:
    using Hand = std::array<Ref<ZizodDto>, 5>;

    /// None unless the list begins with five cards.
    static std::optional<HandEvaluator> createHandEvaluator(std::span<const Ref<ZizodDto>> cards);

    /// One of `BattleResult::ModelType_…`.
    int getModelType() const { return modelType; }
    /// The ranks that make a pair, two pairs, three or four of a kind; empty for the hands that take all five cards.
    std::vector<int> getHitRanks() const;
    /// Real cards by rank and suit, then natural jokers, then temporary ones.
    const Hand& getHand() const { return pokers; }

private:
    /// Real cards of one rank.
    struct Set {
        int rank = 0, count = 0;
    };

    explicit HandEvaluator(Hand cards);
    void findSets();
    int classify() const;
    bool isStraight() const;
    bool isFlush() const;

    Hand pokers;
    int realCards = 0;
    Set largest, second; ///< Of sets of one size the lower comes first.
    int modelType = 0;
};

} // namespace zizod
