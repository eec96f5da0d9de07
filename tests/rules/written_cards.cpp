/*
 * Both directions look ranks and suits up in the same two strings, so a card that is read and
 * written again gives the same text.
 */
#include "written_cards.h"

#include "base/text.h"

namespace zizod {
namespace {

// The place in the string is the stored number: 2 is 0, A is 12 and the joker 13.
constexpr std::string_view RANKS = "23456789TJQKA*", SUITS = "dchs";

Ref<ZizodDto> card(const std::string& word) {
    if (word == ".") return nullptr;
    auto made = make<ZizodDto>();
    made->rank = RANKS.find(word[0]);
    // A lone star has no second letter to look up.
    made->suit = word == "*" ? ZizodDto::Suit_BLACK : SUITS.find(word[1]);
    made->tempJoker = word.size() == 3;
    return made;
}

std::string word(const Ref<ZizodDto>& card) {
    if (!card) return ".";
    std::string text(1, RANKS.at(card->rank));
    if (card->rank != ZizodDto::Rank_JOKER) text += SUITS.at(card->suit);
    return card->tempJoker ? text + "*" : text;
}

} // namespace

Cards cards(std::string_view text) {
    Cards all;
    // Rows of a table are set apart by two blanks, which leave an empty piece.
    for (const auto& piece : split(text, ' '))
        if (!piece.empty()) all.push_back(card(piece));
    return all;
}

std::string written(const Cards& cards) {
    std::vector<std::string> words;
    for (const auto& one : cards) words.push_back(word(one));
    return join(words, " ");
}

} // namespace zizod
