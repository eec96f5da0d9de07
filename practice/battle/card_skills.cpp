/*
 * Carries out the active skills that work on cards, in the hands or on the table. cardSkills()
 * gives a table from Logic to function; such a function takes its targets as text from the
 * Casting, turns them into places, changes these and returns the result message. A place is a
 * reference to the slot itself, so swapping or renewing it changes the battle at once. New cards
 * come from the fight's dealer, while locks and effects go through the Side.
 */
#include "base/split.h"
#include "base/text.h"
#include "messages/skill_result.h"
#include "practice/battle/casting.h"
#include "rules/battle_members.h"
#include "rules/battle_utils.h"

#include <set>

namespace zizod::practice {
namespace {

using Place = Ref<ZizodDto>;

// Refuses a slot without a card, but not a locked one; callers that must respect locks go through
// placeAt.
Place& anySlot(Side& side, int slot) {
    require(bool(cardAt(side.member->pokers, slot)), Errors::NOT_OWN_ZIZOD);
    return side.member->pokers[slot];
}

/// A card that a skill may touch.
Place& placeAt(const Casting& now, int row, int index) {
    if (row == PlaceCode::table) {
        require(BattleUtils::isInnerCell(index), Errors::TABLE_CENTER_INDEX_ERROR);
        return now.fight.table()[index];
    }
    require(row == PlaceCode::ownHand || row == PlaceCode::otherHand, Errors::NOT_OWN_ZIZOD);
    Side& holder = row == PlaceCode::ownHand ? now.side : now.enemy;
    // An ordered cast may touch a locked card, but anySlot still refuses it an empty slot.
    now.expect(!isLocked(*holder.member, index), Errors::LOCK_ZIZOD);
    return anySlot(holder, index);
}

int number(const Casting& now, const std::string& name) { return toWhole(now.target(name), -1); }

// Two different slots from a text such as "0;3"; "3;3" or a single number is refused, since trade
// and the locks need two separate cards.
std::vector<int32_t> twoSlots(const Casting& now, const std::string& name) {
    const auto slots = wholeNumbers(now.target(name), ';');
    require(slots.size() == 2 && slots[0] != slots[1], Errors::NOT_OWN_ZIZOD);
    return slots;
}

// The slots are checked for cards before lockCards runs, so a refusal leaves no half-made lock. A
// holder who has locked cards already is refused, unless the cast is ordered.
template<class Result> Ref<Result> lockTwo(const Casting& now, Side& holder, Effect effect) {
    now.expect(holder.member->lockZizodIndexs.empty(), Errors::MAX_LOCK_OVERLAY);
    const auto result = resultOf<Result>(*now.skill);
    result->lockZizodIndexs = twoSlots(now, SkillTarget::LOCKED_CARDS);
    for (const int slot : result->lockZizodIndexs) anySlot(holder, slot);
    holder.lockCards(result->lockZizodIndexs, std::move(effect));
    return result;
}

Ref<SkillResult> sacrifice(const Casting& now) {
    const auto result = lockTwo<SkillResult_202>(now, now.side, ownEffect(now.skill));
    now.side.put(ownEffect(now.skill));
    return result;
}

// Locks first, because that step can still refuse, then heals by a share of the full life: a
// strength of 0.3 and 1000 maxHp ask for 300. currentHp is read after the heal.
Ref<SkillResult> rebirth(const Casting& now) {
    const auto result = lockTwo<SkillResult_207>(now, now.side, ownEffect(now.skill));
    now.side.heal(now.side.member->maxHp * strengthOf(*now.skill));
    result->currentHp = now.side.life();
    return result;
}

Ref<SkillResult> lock(const Casting& now) { return lockTwo<SkillResult_221>(now, now.enemy, hostileEffect(now.skill)); }

Ref<SkillResult> unlock(const Casting& now) {
    now.expect(!now.side.member->lockZizodIndexs.empty(), Errors::NO_ZIZOD_LOCK);
    now.side.unlockCards();
    return resultOf<SkillResult_222>(*now.skill);
}

Ref<SkillResult> hide(const Casting& now) {
    Effect effect = ownEffect(now.skill);
    effect.onCards = true;
    now.side.put(effect);
    now.side.member->hiddenZizod = true;
    return resultOf<SkillResult_219>(*now.skill);
}

Ref<SkillResult> redealCentre(const Casting& now) {
    Cards centre;
    for (const int cell : BattleUtils::INIT_POINT) {
        now.fight.dealer.renew(now.fight.table()[cell]);
        centre.push_back(now.fight.table()[cell]);
    }
    const auto result = resultOf<SkillResult_213>(*now.skill);
    result->centerPokers = copies(centre);
    return result;
}

/// Returns `index`.
int makeJoker(const Casting& now, int row, int index) {
    ZizodDto& card = *placeAt(now, row, index);
    // Auto-play names a cell without looking at its card.
    if (row != PlaceCode::table) now.expect(!isJoker(card), Errors::HAS_TWO_JOKER);
    // The mark sits on the card, so it goes along when the card changes hands, until
    // Dealer::discard clears it.
    card.tempJoker = now.side.madeJoker = true;
    return index;
}

Ref<SkillResult> handJoker(const Casting& now) {
    const auto result = resultOf<SkillResult_214>(*now.skill);
    result->handZizodIndex = makeJoker(now, PlaceCode::ownHand, number(now, SkillTarget::HAND_CARD));
    return result;
}

// The hand is tried first; the table cell counts when no hand card is named. The row not used is
// reported as -1.
Ref<SkillResult> anyJoker(const Casting& now) {
    const int slot = number(now, SkillTarget::HAND_CARD);
    const auto result = resultOf<SkillResult_215>(*now.skill);
    result->handZizodIndex = slot < 0 ? -1 : makeJoker(now, PlaceCode::ownHand, slot);
    result->tableZizodIndex = slot < 0 ? makeJoker(now, PlaceCode::table, number(now, SkillTarget::TABLE_CARD)) : -1;
    return result;
}

Ref<SkillResult> redealCard(const Casting& now) {
    const auto result = resultOf<SkillResult_216>(*now.skill);
    result->changeType = number(now, SkillTarget::CARD_ROW);
    result->changeIndex = number(now, SkillTarget::CARD_PLACE);
    Place& place = placeAt(now, result->changeType, result->changeIndex);
    now.fight.dealer.renew(place);
    result->newZizod = make<ZizodDto>(*place);
    return result;
}

// The pokers change sides as a whole, while lockZizodIndexs stays with its member and goes on
// naming slot numbers.
Ref<SkillResult> swapHands(const Casting& now) {
    std::swap(now.side.member->pokers, now.enemy.member->pokers);
    return resultOf<SkillResult_217>(*now.skill);
}

Ref<SkillResult> trade(const Casting& now) {
    const auto given = twoSlots(now, SkillTarget::OWN_CARDS), taken = twoSlots(now, SkillTarget::OTHER_CARDS);
    Place &own1 = placeAt(now, PlaceCode::ownHand, given[0]), &own2 = placeAt(now, PlaceCode::ownHand, given[1]);
    // Auto-play takes any second card along with a joker, also a locked one.
    Place &other1 = placeAt(now, PlaceCode::otherHand, taken[0]), &other2 = anySlot(now.enemy, taken[1]);
    // Swaps in the order named: own "0;2" and other "1;4" exchange 0 with 1 and 2 with 4. Both
    // pairs were looked up before, so nothing is half swapped when a slot is refused.
    std::swap(own1, other1);
    std::swap(own2, other2);
    const auto result = resultOf<SkillResult_218>(*now.skill);
    result->myPokers = copies(now.side.member->pokers);
    result->antiPokers = copies(now.enemy.member->pokers);
    return result;
}

Ref<SkillResult> exchange(const Casting& now) {
    const auto result = resultOf<SkillResult_220>(*now.skill);
    std::vector<Place*> places;
    for (const auto& group : SplitUtils::split2IntArray2(now.target(SkillTarget::EXCHANGES), ';', '|')) {
        require(group.size() == 4, Errors::NOT_OWN_ZIZOD);
        places.push_back(&placeAt(now, group[0], group[1]));
        places.push_back(&placeAt(now, group[2], group[3]));
        result->changeGroups.push_back(group);
    }
    // Two groups of row, index, row, index make four places, which must differ. With a place named
    // twice the second swap would move a card of the first again, so the addresses of the slots
    // are compared, not the cards.
    require(places.size() == 4 && std::set(places.begin(), places.end()).size() == 4, Errors::NOT_OWN_ZIZOD);
    std::swap(*places[0], *places[1]);
    std::swap(*places[2], *places[3]);
    return result;
}

} // namespace

const ActiveSkills& cardSkills() {
    static const ActiveSkills skills{
        {Logic::sacrifice, sacrifice}, {Logic::rebirth, rebirth},   {Logic::redealCentre, redealCentre},
        {Logic::handJoker, handJoker}, {Logic::anyJoker, anyJoker}, {Logic::redealCard, redealCard},
        {Logic::swapHands, swapHands}, {Logic::trade, trade},       {Logic::hide, hide},
        {Logic::exchange, exchange},   {Logic::lock, lock},         {Logic::unlock, unlock},
    };
    return skills;
}

} // namespace zizod::practice
