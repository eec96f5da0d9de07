/*
 * Deals the cards of a battle from a pack and a pile of discards. Once the constructor has made
 * them, cards are moved between pack, places and pile; only the copies for messages are new. fill
 * and layTable build on renew, and a card returns to the pile through discard.
 */
#include "practice/battle/dealer.h"

#include "rules/battle_members.h"
#include "rules/battle_utils.h"

namespace zizod::practice {

Dealer::Dealer(Chance& chance) : chance_(chance) {
    const auto add = [this](int rank, int suit) {
        const auto card = pack_.emplace_back(make<ZizodDto>());
        card->rank = rank;
        card->suit = suit;
    };
    for (int suit = ZizodDto::Suit_DIAMONDS; suit <= ZizodDto::Suit_SPADES; ++suit)
        for (int rank = ZizodDto::Rank_TWO; rank <= ZizodDto::Rank_ACE; ++rank) add(rank, suit);
    for (int suit = ZizodDto::Suit_BLACK; suit <= ZizodDto::Suit_GOLD; ++suit) add(ZizodDto::Rank_JOKER, suit);
}

// Compares rank and suit, so the cards given needn't be the pack's own objects.
void Dealer::withhold(const Cards& cards) {
    for (const auto& card : cards)
        if (card)
            std::erase_if(pack_, [&](const auto& one) { return one->rank == card->rank && one->suit == card->suit; });
}

void Dealer::renew(Ref<ZizodDto>& place) {
    if (pack_.empty()) pack_.swap(gone_);
    // Draws before the old card is discarded, so that a place can't get the same card back.
    // Swapping the drawn one to the end lets pop_back remove it.
    std::swap(pack_[chance_.between(0, pack_.size() - 1)], pack_.back());
    discard(place);
    place = pack_.back();
    pack_.pop_back();
}

void Dealer::discard(Ref<ZizodDto>& place) {
    if (!place) return;
    // A card made a joker is dealt again as what it was.
    place->tempJoker = false;
    gone_.push_back(std::exchange(place, nullptr));
}

void Dealer::fill(BattleMemberDto& member) {
    member.pokers.resize(BattleUtils::MEMBER_ZIZOD_COUNT);
    for (auto& slot : member.pokers)
        if (!slot) renew(slot);
}

void Dealer::sweep(BattleMemberDto& member) {
    for (int slot = 0; slot < std::ssize(member.pokers); ++slot)
        if (!isLocked(member, slot)) discard(member.pokers[slot]);
}

void Dealer::layTable(Cards& table) {
    table.resize(BattleUtils::CELL_COUNT);
    for (auto& cell : table) discard(cell);
    for (const int cell : BattleUtils::INIT_POINT) renew(table[cell]);
}

Many<Ref<ZizodDto>> copies(const Cards& cards) {
    Cards all;
    all.reserve(cards.size());
    for (const auto& card : cards) all.push_back(card ? make<ZizodDto>(*card) : nullptr);
    return all;
}

} // namespace zizod::practice
