/*
 * Builds and compares card values and turns suits, ranks and hand types into the names that
 * players read.
 */
#include "features/battle/scene/battle_sf.h"

#include "game/data/pet_util.h"
#include "shell/gettext.h"

namespace zizod::BattleSF {

Ref<ZizodDto> getZizodDto(int suit, int rank, bool tempJoker) {
    const auto card = make<ZizodDto>();
    card->suit = suit;
    card->rank = rank;
    card->tempJoker = tempJoker;
    return card;
}

bool ZizodDtoContrast(const Ref<ZizodDto>& one, const Ref<ZizodDto>& other) {
    // With one missing, the pointers are equal only if both are, so the fields below are read from
    // two real cards.
    if (!one || !other) return one == other;
    return one->suit == other->suit && one->rank == other->rank && one->tempJoker == other->tempJoker;
}

std::string getZizodName(int suit, int rank) {
    constexpr std::array suits = {"方块", "梅花", "红桃", "黑桃", "小王", "大王", "大大王"};
    constexpr std::array ranks = {"2", "3", "4", "5", "6", "7", "8", "9", "10", "J", "Q", "K", "A", "JOKER"};
    // The cast turns a negative number into a huge one, so a single comparison rejects both ends,
    // and that part stays empty. Suit 2 and rank 12 give "红桃" and "A".
    return (size_t(suit) < suits.size() ? gettext(suits[suit]) : "") + (size_t(rank) < ranks.size() ? ranks[rank] : "");
}

std::string getModelName(int handType) { return PetUtil::getModelName(handType); }

} // namespace zizod::BattleSF
