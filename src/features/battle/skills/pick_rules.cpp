#include "features/battle/skills/pick_rules.h"

#include "features/battle/skills/card_results.h"

#include <algorithm>

namespace zizod {
namespace {

using Answer = PickRule::Answer;
using Card = const Ref<ZizodPanel>&;

std::string posOf(Card card) { return std::to_string(card->pos); }

std::string codeOf(Card card) {
    using namespace CardResults;
    return std::to_string(card->type == CardKind::table ? tableCode
                          : card->type == CardKind::my  ? ownHandCode
                                                        : otherHandCode);
}

void pick(Picked& picked, Card card, HandleStyle style) {
    picked.push_back(card);
    card->handleEffectId(style);
}

/// False when it wasn't picked.
bool unpick(Picked& picked, Card card) {
    if (std::erase(picked, card) == 0) return false;
    card->handleEffectId(HandleStyle::pickable);
    return true;
}

std::vector<int> slotsIn(const Picked& picked, CardKind hand) {
    std::vector<int> slots;
    for (Card card : picked)
        if (card->type == hand) slots.push_back(card->pos);
    std::ranges::sort(slots);
    return slots;
}

std::string both(const std::vector<int>& slots) { return std::to_string(slots[0]) + ";" + std::to_string(slots[1]); }

Answer twoToLock(Picked& picked, Card card) {
    if (!unpick(picked, card)) pick(picked, card, HandleStyle::picked);
    if (picked.size() < 2) return {};
    return TextMap{{"lockIndexs", both({picked[0]->pos, picked[1]->pos})}};
}

Answer oneForJoker(Picked& picked, Card card) {
    pick(picked, card, HandleStyle::picked);
    return TextMap{{card->type == CardKind::table ? "tableZizodIndex" : "handZizodIndex", posOf(card)}};
}

Answer oneToRedeal(Picked& picked, Card card) {
    pick(picked, card, HandleStyle::picked);
    return TextMap{{"changeType", codeOf(card)}, {"changeIndex", posOf(card)}};
}

Answer twoOfEachHand(Picked& picked, Card card) {
    if (!unpick(picked, card) && slotsIn(picked, card->type).size() < 2)
        pick(picked, card, card->type == CardKind::my ? HandleStyle::pickedSecond : HandleStyle::pickedEnemy);
    if (picked.size() < 4) return {};
    return TextMap{{"myZizodIndexs", both(slotsIn(picked, CardKind::my))},
                   {"antiZizodIndexs", both(slotsIn(picked, CardKind::anti))}};
}

/// A tap on a picked card begins anew with that one.
Answer twoPairs(Picked& picked, Card card) {
    if (std::ranges::count(picked, card) > 0)
        for (Card former : std::exchange(picked, {})) former->handleEffectId(HandleStyle::pickable);
    pick(picked, card, picked.size() < 2 ? HandleStyle::picked : HandleStyle::pickedSecond);
    if (picked.size() < 4) return {};
    const auto name = [&](int index) { return codeOf(picked[index]) + "|" + posOf(picked[index]); };
    return TextMap{{"changeGroup", name(0) + "|" + name(1) + ";" + name(2) + "|" + name(3)}};
}

} // namespace

const PickRule* pickRuleOf(int logicId) {
    using enum CardKind;
    static const PickRule sacrifice{"请选择想要献祭的两张手牌", {my}, twoToLock};
    static const std::map<int, PickRule> rules{
        {202, sacrifice},
        {207, sacrifice},
        {209, {.prompt = "请选择想要封印的敌方英雄", .heroes = {Who::anti}, .heroKey = "banPetId"}},
        {211, {.prompt = "请选择想要复制技能的英雄", .heroes = {Who::my, Who::anti}, .heroKey = "clonePetId"}},
        {214, {"选择想要变成JOKER的手牌", {my}, oneForJoker}},
        {215, {"选择想变成JOKER的扑克牌", {my, table}, oneForJoker}},
        {216, {"请选择想重置的任意扑克牌", {my, anti, table}, oneToRedeal}},
        {218, {"请选择想要丢弃的两张手牌，并抽取敌人两张手牌", {my, anti}, twoOfEachHand}},
        {220, {"选择两组互换位置的扑克牌", {my, anti, table}, twoPairs}},
        {221, {"请选择想要封印的敌人手牌", {anti}, twoToLock}},
    };
    const auto found = rules.find(logicId);
    return found == rules.end() ? nullptr : &found->second;
}

} // namespace zizod
