/*
 * Takes a side through its turn: beginTurn runs and ages the effects, checkMove judges a move
 * without changing anything, play carries it out, and endTurn puts table and hand in order. They
 * work on one Fight, whose table both sides share, and on the side's hand, where a laid card
 * leaves an empty slot until endTurn has it filled. play checks nothing itself, so checkMove must
 * come before it. A burn or a gathered blow can end the battle as early as beginTurn.
 */
#include "practice/battle/turn.h"

#include "messages/pet.h"
#include "messages/skill_result.h"
#include "practice/battle/attack.h"
#include "practice/battle/numbers.h"
#include "practice/battle/refusals.h"
#include "rules/battle_members.h"
#include "rules/battle_utils.h"

namespace zizod::practice {
namespace {

template<class Result> Ref<SkillResult> healing(Side& side, const Effect& effect) {
    side.heal(effect.value);
    const auto result = resultOf<Result>(*effect.skill);
    result->currentHp = side.life();
    return result;
}

// The striker is the side that deals the blow. failId is set here only if the fight is over after
// it.
template<class Result> Ref<SkillResult> damage(Fight& fight, Side& striker, const Effect& effect) {
    const auto result = resultOf<Result>(*effect.skill);
    result->attackerId = striker.firstHero().uniqueId;
    result->attackHp = fight.hurt(striker, effect.value);
    if (fight.isOver()) result->failId = fight.other(striker).member->id;
    return result;
}

/// What an effect does when its side's turn begins; empty where nothing is shown.
Ref<SkillResult> runEffect(Fight& fight, Side& side, const Effect& effect) {
    switch (logicOf(*effect.skill)) {
    // A burn lies on its victim, so the other side strikes; a gathered blow lies on its striker.
    case Logic::burn: return damage<SkillResult_102_2>(fight, fight.other(side), effect);
    case Logic::cure: return healing<SkillResult_115_2>(side, effect);
    case Logic::sap: return healing<SkillResult_118_2>(side, effect);
    case Logic::drum: return side.gainEnergy(effect.value + 0.5), nullptr;
    case Logic::gather:
        // Waits while turns are left and strikes at 0: begun with 2, it shows a sign at 2 and at
        // 1, then hits, and age removes it in that same turn.
        if (effect.turns > 0) return resultOf<SkillResult_112_2>(*effect.skill);
        return damage<SkillResult_112_3>(fight, side, effect);
    default: return nullptr;
    }
}

/// Undoes what an effect did to the cards. Empty for an effect that ends without a word.
Ref<SkillResult> expire(Side& side, const Effect& effect) {
    const SkillDto& skill = *effect.skill;
    if (effect.is(Logic::shield)) return resultOf<SkillResult_201_1>(skill);
    if (effect.is(Logic::guard)) return resultOf<SkillResult_203_1>(skill);
    if (effect.is(Logic::chill) && !effect.freezes) return resultOf<SkillResult_114_2>(skill);
    // The three kinds above are tested before this line, because they report their end whether or
    // not they touched the cards.
    if (!effect.onCards) return nullptr;
    if (logicOf(skill) == Logic::hide) {
        side.member->hiddenZizod = false;
        return resultOf<SkillResult_219_1>(skill);
    }
    // Clears every lock on the hand, whichever effect set it.
    side.member->lockZizodIndexs.clear();
    if (logicOf(skill) == Logic::lock) return resultOf<SkillResult_221_1>(skill);
    return resultOf<SkillResult_202_1>(skill);
}

/// Takes a turn off every effect and every rest, and returns the effects that had none left.
std::vector<Effect> age(Side& side) {
    // An effect ends below 0, a rest already at 0: with 1 turn, an effect still works at two
    // beginnings, while a rest is over at the first. The ended effects are copied out before they
    // are erased.
    std::vector<Effect> ended;
    for (Effect& effect : side.effects)
        if (--effect.turns < 0) ended.push_back(effect);
    std::erase_if(side.effects, [](const Effect& effect) { return effect.turns < 0; });
    for (auto& [hero, turns] : side.resting) --turns;
    std::erase_if(side.resting, [](const auto& rest) { return rest.second <= 0; });
    return ended;
}

Many<int32_t> turnJokersBack(Cards& cards) {
    Many<int32_t> places;
    for (int place = 0; place < std::ssize(cards); ++place)
        if (cards[place] && std::exchange(cards[place]->tempJoker, false)) places.push_back(place);
    return places;
}

Played layCards(Fight& fight, Side& side, const Move& move) {
    const auto [cell1, slot1, cell2, slot2] = move.pos;
    // The cards leave the hand as they reach the table, and both are put there before attack is
    // given the cells.
    fight.table()[cell1] = std::exchange(side.member->pokers[slot1], nullptr);
    fight.table()[cell2] = std::exchange(side.member->pokers[slot2], nullptr);
    const auto put = make<PutZizodResult>();
    put->tableIndex1 = cell1;
    put->zizodIndex1 = slot1;
    put->tableIndex2 = cell2;
    put->zizodIndex2 = slot2;
    return {put, attack(fight, side, cell1, cell2)};
}

} // namespace

Ref<SkillStatusResult> beginTurn(Fight& fight, Side& side) {
    std::vector<Ref<ActiveSkillResult>> results;
    const auto show = [&](const Effect& effect, Ref<SkillResult> result) {
        const auto carrier = findUnit(*side.member, effect.hero);
        if (result) results.push_back(fight.used(side, carrier ? *carrier : side.firstHero(), result));
    };
    side.gainEnergy(side.passiveEnergy(PetDto::PassiveType_RoundBackPower));
    // Asked before each effect, because a burn may end the battle, and the remaining effects must
    // then do nothing.
    for (const Effect& effect : side.effects)
        if (!fight.isOver()) show(effect, runEffect(fight, side, effect));
    // age returns copies, so expire still has its effects after they have left the side.
    if (!fight.isOver())
        for (const Effect& effect : age(side)) show(effect, expire(side, effect));

    const auto status = side.status();
    status->mySkillResults = std::move(results);
    return status;
}

void checkMove(Fight& fight, const Side& side, const Move& move) {
    using namespace BattleUtils;
    // Together these two let a frozen side only wait, and forbid waiting to any other.
    require(side.isFrozen() || move.kind != Move::wait, Errors::NOT_YOUR_TURN_ACTION);
    require(!side.isFrozen() || move.kind == Move::wait, Errors::ACTION_IN_BAN);
    if (move.kind != Move::lay) return;

    const auto [cell1, slot1, cell2, slot2] = move.pos;
    const auto card1 = cardAt(side.member->pokers, slot1), card2 = cardAt(side.member->pokers, slot2);
    require(isPairPoint(cell1, cell2), Errors::ZIZOD_POINT_NOT_PAIR);
    require(!fight.table()[cell1] && !fight.table()[cell2], Errors::ZIZOD_POINT_NOT_EMPTY);
    for (const int banned : fight.record.banPoint) require(banned != cell1 && banned != cell2, Errors::BAN_POINT);
    // With one slot given twice, layCards would find it empty the second time.
    require(card1 && card2 && slot1 != slot2, Errors::NOT_OWN_ZIZOD);
    require(!isLocked(*side.member, slot1) && !isLocked(*side.member, slot2), Errors::LOCK_ZIZOD);
    require(isPairLineOk(fight.table(), cell1, card1, cell2, card2), Errors::ZIZOD_MODEL_NONE);
}

Played play(Fight& fight, Side& side, const Move& move) {
    if (move.kind == Move::lay) return layCards(fight, side, move);
    if (move.kind == Move::wait) return {};
    side.gainEnergy(numbers::PASS_ENERGY);
    fight.dealer.sweep(*side.member);
    return {};
}

Ref<ZizodResetResult> endTurn(Fight& fight, Side& side) {
    side.spared = std::max(0, side.spared - 1);

    const auto reset = make<ZizodResetResult>();
    // Jokers turn back before the hand is filled, so the places tell of cards that were already in
    // the hand.
    reset->handJokerResets = turnJokersBack(side.member->pokers);
    // Without a free pair of cells no side could lay cards any more; only then does the reset get
    // a table.
    if (BattleUtils::findEmptyPairPoint(fight.table(), fight.record.banPoint).empty()) {
        fight.dealer.layTable(fight.table());
        reset->tablePokers = copies(fight.table());
    }
    reset->tableJokerResets = turnJokersBack(fight.table());
    fight.dealer.fill(*side.member);
    const bool plain = reset->tablePokers.empty() && reset->handJokerResets.empty() && reset->tableJokerResets.empty();
    return plain ? nullptr : reset;
}

Ref<SendZizodResult> handOf(const Side& side) {
    const auto hand = make<SendZizodResult>();
    hand->pokers = copies(side.member->pokers);
    return hand;
}

} // namespace zizod::practice
