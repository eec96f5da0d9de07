/*
 * Classifies five cards as a poker hand. The constructor sorts the real cards to the front, counts
 * them, groups them by rank in `findSets` and then lets `classify` test the hands from best to
 * worst. This order is fixed, since each step reads what the one before left in the members.
 * Jokers are not given a rank; their count is added to the largest set, or they fill the gaps of a
 * straight.
 */
#include "rules/hand_evaluator.h"

#include "messages/round.h"

#include <algorithm>
#include <tuple>

namespace zizod {

std::optional<HandEvaluator> HandEvaluator::createHandEvaluator(std::span<const Ref<ZizodDto>> cards) {
    Hand hand;
    if (cards.size() < hand.size()) return std::nullopt;
    for (size_t at = 0; at < hand.size(); ++at) {
        if (!cards[at]) return std::nullopt;
        hand[at] = cards[at];
    }
    return HandEvaluator(std::move(hand));
}

HandEvaluator::HandEvaluator(Hand cards) : pokers(std::move(cards)) {
    std::ranges::sort(pokers, {}, [](const Ref<ZizodDto>& card) {
        return std::tuple(card->tempJoker, isJoker(*card), card->rank, card->suit);
    });
    realCards = std::ranges::count_if(pokers, [](const Ref<ZizodDto>& card) { return !isJoker(*card); });
    findSets();
    modelType = classify();
}

void HandEvaluator::findSets() {
    for (int at = 0; at < realCards;) {
        Set set{pokers[at]->rank};
        for (; at < realCards && pokers[at]->rank == set.rank; ++at) ++set.count;
        // A larger set pushes the former largest down to second: for 5, 7, 7 the set of 7 takes
        // the lead and 5 becomes second.
        if (set.count > largest.count)
            second = std::exchange(largest, set);
        else if (set.count > second.count)
            second = set;
    }
}

int HandEvaluator::classify() const {
    const int jokers = int(pokers.size()) - realCards;
    const int alike = largest.count + jokers;
    // Five jokers also end here, so `isStraight` below has at least two real cards to index.
    if (jokers > 0 && alike == 5) return BattleResult::ModelType_JOKER;

    const bool straight = isStraight(), flush = isFlush();
    // A joker does not stand in for the ten of a royal flush.
    if (straight && flush && pokers[0]->rank == ZizodDto::Rank_TEN) return BattleResult::ModelType_ROYAL_FLUSH;
    if (straight && flush) return BattleResult::ModelType_STRAIGHT_FLUSH;
    if (alike >= 4) return BattleResult::ModelType_FOUR_OF_A_KIND;
    // For 7, 7, 9, 9 and a joker, `alike` is 3 and the second set adds 2, which makes the five.
    if (alike + second.count == 5) return BattleResult::ModelType_FULL_HOUSE;
    if (flush) return BattleResult::ModelType_FLUSH;
    if (straight) return BattleResult::ModelType_STRAIGHT;
    if (alike == 3) return BattleResult::ModelType_THREE_OF_A_KIND;
    if (second.count == 2) return BattleResult::ModelType_TWO_PAIR;
    return alike == 2 ? BattleResult::ModelType_ONE_PAIR : BattleResult::ModelType_NONE;
}

bool HandEvaluator::isStraight() const {
    if (largest.count > 1) return false;
    const int highest = pokers[realCards - 1]->rank;
    // With no rank twice, a span of at most 4 leaves only gaps that jokers can fill: 5, 6, 8, 9
    // and a joker pass, as 9 is 5 + 4.
    if (highest <= int64_t(pokers[0]->rank) + 4) return true;
    // The ace may also stand below the two, if the next highest card is a five at most.
    return highest == ZizodDto::Rank_ACE && pokers[realCards - 2]->rank <= ZizodDto::Rank_FIVE;
}

bool HandEvaluator::isFlush() const {
    return std::all_of(pokers.begin(), pokers.begin() + realCards,
                       [&](const Ref<ZizodDto>& card) { return card->suit == pokers[0]->suit; });
}

std::vector<int> HandEvaluator::getHitRanks() const {
    switch (modelType) {
    case BattleResult::ModelType_ONE_PAIR:
    case BattleResult::ModelType_THREE_OF_A_KIND:
    case BattleResult::ModelType_FOUR_OF_A_KIND: return {largest.rank};
    case BattleResult::ModelType_TWO_PAIR: return {largest.rank, second.rank};
    default: return {};
    }
}

} // namespace zizod
