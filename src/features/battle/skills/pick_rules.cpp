/*
 * Turns the player's taps into the parameters of a skill request. `pickRuleOf` finds the rule for
 * a skill's logic. A rule for cards carries a function that gets each tapped card, keeps the list
 * of picked cards in step with their highlights, and returns nothing until the choice is whole.
 * The list belongs to the caller, who must empty it between two uses, since the functions judge by
 * its size how far the choice has come.
 */
#include "features/battle/skills/pick_rules.h"

#include "rules/skill_logic.h"

#include <algorithm>

namespace zizod {
namespace {

using Answer = PickRule::Answer;
using Card = const Ref<ZizodPanel>&;

std::string posOf(Card card) { return std::to_string(card->pos); }

std::string codeOf(Card card) {
    return std::to_string(card->type == CardKind::table ? PlaceCode::table
                          : card->type == CardKind::my  ? PlaceCode::ownHand
                                                        : PlaceCode::otherHand);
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

// Sorted, so the request doesn't depend on the order of the taps.
std::vector<int> slotsIn(const Picked& picked, CardKind hand) {
    std::vector<int> slots;
    for (Card card : picked)
        if (card->type == hand) slots.push_back(card->pos);
    std::ranges::sort(slots);
    return slots;
}

// Needs two slots at least and ignores further ones; 1 and 3 give "1;3".
std::string both(const std::vector<int>& slots) { return std::to_string(slots[0]) + ";" + std::to_string(slots[1]); }

// A second tap on a card takes it back, so two entries are two different cards. They stay in the
// order of the taps: 3 and then 1 gives "3;1".
Answer twoToLock(Picked& picked, Card card) {
    if (!unpick(picked, card)) pick(picked, card, HandleStyle::picked);
    if (picked.size() < 2) return {};
    return TextMap{{SkillTarget::LOCKED_CARDS, both({picked[0]->pos, picked[1]->pos})}};
}

Answer oneForJoker(Picked& picked, Card card) {
    pick(picked, card, HandleStyle::picked);
    return TextMap{{card->type == CardKind::table ? SkillTarget::TABLE_CARD : SkillTarget::HAND_CARD, posOf(card)}};
}

Answer oneToRedeal(Picked& picked, Card card) {
    pick(picked, card, HandleStyle::picked);
    return TextMap{{SkillTarget::CARD_ROW, codeOf(card)}, {SkillTarget::CARD_PLACE, posOf(card)}};
}

Answer twoOfEachHand(Picked& picked, Card card) {
    // A third card of one hand is ignored. So four picked cards are two of each hand, and `both`
    // finds its two slots on either side.
    if (!unpick(picked, card) && slotsIn(picked, card->type).size() < 2)
        pick(picked, card, card->type == CardKind::my ? HandleStyle::pickedSecond : HandleStyle::pickedEnemy);
    if (picked.size() < 4) return {};
    return TextMap{{SkillTarget::OWN_CARDS, both(slotsIn(picked, CardKind::my))},
                   {SkillTarget::OTHER_CARDS, both(slotsIn(picked, CardKind::anti))}};
}

/// A tap on a picked card begins anew with that one.
Answer twoPairs(Picked& picked, Card card) {
    if (std::ranges::count(picked, card) > 0)
        for (Card former : std::exchange(picked, {})) former->handleEffectId(HandleStyle::pickable);
    // The size is read before the card is added: the first two cards get one highlight, the next
    // two the other.
    pick(picked, card, picked.size() < 2 ? HandleStyle::picked : HandleStyle::pickedSecond);
    if (picked.size() < 4) return {};
    const auto name = [&](int index) { return codeOf(picked[index]) + "|" + posOf(picked[index]); };
    // Cards are paired by tap order, first with second and third with fourth, as
    // "code|pos|code|pos;code|pos|code|pos".
    return TextMap{{SkillTarget::EXCHANGES, name(0) + "|" + name(1) + ";" + name(2) + "|" + name(3)}};
}

} // namespace

const PickRule* pickRuleOf(const SkillDto& skill) {
    using enum CardKind;
    static const PickRule sacrifice{"请选择想要献祭的两张手牌", {my}, twoToLock};
    // Static, so the pointer handed out stays valid after the call.
    static const std::map<SkillLogic, PickRule> rules{
        {SkillLogic::sacrifice, sacrifice},
        {SkillLogic::rebirth, sacrifice},
        {SkillLogic::seal,
         {.prompt = "请选择想要封印的敌方英雄",
          .heroes = {Who::anti},
          .heroKey = SkillTarget::SEALED_HERO,
          .gapsCallOff = true}},
        {SkillLogic::copy,
         {.prompt = "请选择想要复制技能的英雄", .heroes = {Who::my, Who::anti}, .heroKey = SkillTarget::COPIED_HERO}},
        {SkillLogic::handJoker, {"选择想要变成JOKER的手牌", {my}, oneForJoker}},
        {SkillLogic::anyJoker, {"选择想变成JOKER的扑克牌", {my, table}, oneForJoker}},
        {SkillLogic::redealCard, {"请选择想重置的任意扑克牌", {my, anti, table}, oneToRedeal}},
        {SkillLogic::trade, {"请选择想要丢弃的两张手牌，并抽取敌人两张手牌", {my, anti}, twoOfEachHand}},
        {SkillLogic::exchange, {"选择两组互换位置的扑克牌", {my, anti, table}, twoPairs}},
        {SkillLogic::lock, {"请选择想要封印的敌人手牌", {anti}, twoToLock}},
    };
    const auto found = rules.find(logicOf(skill));
    return found == rules.end() ? nullptr : &found->second;
}

} // namespace zizod
