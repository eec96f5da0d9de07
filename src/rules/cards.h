#pragma once

#include "messages/card.h"

namespace zizod {

/// A table by cell, a hand by slot, or the cards of a line. An empty place holds none.
using Cards = std::vector<Ref<ZizodDto>>;

/// None for an empty place, and for a place that there is not.
inline Ref<ZizodDto> cardAt(const Cards& cards, int place) {
    return place >= 0 && size_t(place) < cards.size() ? cards[place] : nullptr;
}

/// A natural joker, or a card that a skill has turned into one.
inline bool isJoker(const ZizodDto& card) { return card.rank == ZizodDto::Rank_JOKER || card.tempJoker; }

} // namespace zizod
