#include "practice/battle/lessons.h"

#include "rules/battle_utils.h"

#include <algorithm>
#include <set>
#include <span>

namespace zizod::practice {
namespace {

using namespace BattleUtils;

constexpr int TRIES = 400;

/// The move that the joker is made for: from the second and the third slot to the ends of the middle row.
constexpr int JOKER_SLOT = 1, OTHER_SLOT = 2, LEFT_END = 10, RIGHT_END = 14;

/// What each move would make.
std::vector<int> handsOnOffer(const Cards& table, const Cards& hand) {
    std::vector<int> types;
    for (const Placement& placement : findCanPairLine(table, hand)) {
        const Pair cells = PAIR_POINT[placement.pairPoint], slots = HAND_POINT[placement.handPair];
        types.push_back(isPairLineType(table, cells[0], hand[slots[0]], cells[1], hand[slots[1]]));
    }
    return types;
}

std::vector<int> handsOnOffer(Fight& fight) { return handsOnOffer(fight.table(), fight.record.myMember->pokers); }

bool noJoker(const Cards& cards) {
    return std::ranges::none_of(cards, [](const auto& card) { return card && isJoker(*card); });
}

/// The lesson takes only the move that it asks for, so nothing else may make more of the joker.
bool showsJokerAtItsBest(Fight& fight) {
    const Cards& table = fight.table();
    Cards hand = fight.record.myMember->pokers;
    if (!noJoker(table) || !noJoker(hand)) return false;
    hand[JOKER_SLOT] = make<ZizodDto>(*hand[JOKER_SLOT]);
    hand[JOKER_SLOT]->tempJoker = true;
    const int shown = isPairLineType(table, LEFT_END, hand[JOKER_SLOT], RIGHT_END, hand[OTHER_SLOT]);
    return shown >= BattleResult::ModelType_THREE_OF_A_KIND && shown == std::ranges::max(handsOnOffer(table, hand));
}

/// Not every table has a hand that fits best, so the wish for that is given up after a while.
bool fitsLesson(Fight& fight, bool choosy) {
    if (fight.terms.lesson == Lesson::joker) return showsJokerAtItsBest(fight);
    const int round = fight.record.roundIndex;
    const auto offered = handsOnOffer(fight);
    if (fight.terms.lesson != Lesson::threeOfAKind || round > 2) return !offered.empty();
    const auto tooGood = [](int type) { return type >= BattleResult::ModelType_THREE_OF_A_KIND; };
    if (round == 1) return !offered.empty() && !(choosy && std::ranges::any_of(offered, tooGood));
    if (offered.empty() || std::ranges::max(offered) != BattleResult::ModelType_THREE_OF_A_KIND) return false;
    return !choosy || std::ranges::count(offered, BattleResult::ModelType_THREE_OF_A_KIND) == 1;
}

/// The joker's lesson needs a fitting table as well.
void dealFittingHand(Fight& fight) {
    BattleMemberDto& player = *fight.record.myMember;
    for (int tries = 0; tries < 3 * TRIES && !fitsLesson(fight, tries < TRIES); ++tries) {
        if (fight.terms.lesson == Lesson::joker) fight.dealer.layTable(fight.table());
        fight.dealer.sweep(player);
        fight.dealer.fill(player);
    }
}

bool fitsNothing(Fight& fight, const ZizodDto& card) {
    const auto pairs = [&](int cell) { return fight.table()[cell]->rank == card.rank; };
    return !isJoker(card) && std::ranges::none_of(INIT_POINT, pairs) && handsOnOffer(fight).empty();
}

/// Card by card, since hardly any hand is useless as a whole.
void dealUselessHand(Fight& fight) {
    Cards& hand = fight.record.myMember->pokers;
    fight.dealer.sweep(*fight.record.myMember);
    for (auto& slot : hand) {
        int tries = 0;
        do fight.dealer.renew(slot);
        while (++tries < TRIES && !fitsNothing(fight, *slot));
    }
}

void layTableUntil(Fight& fight, bool (*fits)(const Cards& table)) {
    for (int tries = 0; tries < TRIES && !fits(fight.table()); ++tries) fight.dealer.layTable(fight.table());
}

std::set<int> ranksOf(const Cards& table, std::span<const int> cells) {
    std::set<int> ranks;
    for (const int cell : cells) ranks.insert(table[cell]->rank);
    return ranks;
}

/// Beside a pair in the line any two cards make a hand, and many of them three of a kind.
bool holdsNoPair(const Cards& table) {
    return noJoker(table) && std::ranges::all_of(PAIR_POINT_LINE, [&](int line) {
               return ranksOf(table, std::span(POKERS_LINE[line]).subspan(1, 3)).size() == 3;
           });
}

/// And many ranks are missing.
bool allowsUselessHand(const Cards& table) { return holdsNoPair(table) && ranksOf(table, INIT_POINT).size() <= 7; }

/// Whether it speaks of the hand in that round.
bool concernsHand(Lesson lesson, int round) {
    switch (lesson) {
    case Lesson::none: return false;
    case Lesson::passing: return round == 2;
    case Lesson::joker: return round == 1;
    default: return true;
    }
}

} // namespace

void stackTable(Fight& fight) {
    switch (fight.terms.lesson) {
    case Lesson::threeOfAKind: return layTableUntil(fight, holdsNoPair);
    case Lesson::passing: return layTableUntil(fight, allowsUselessHand);
    default: return;
    }
}

bool stackHand(Fight& fight) {
    if (!concernsHand(fight.terms.lesson, fight.record.roundIndex)) return false;
    fight.terms.lesson == Lesson::passing ? dealUselessHand(fight) : dealFittingHand(fight);
    return true;
}

} // namespace zizod::practice
