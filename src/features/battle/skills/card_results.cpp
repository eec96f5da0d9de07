/*
 * Carries out the skill results that change cards: locking, covering, redealing, swapping and
 * turning into jokers. Each exported function takes what it needs from the play and its record and
 * changes the rows of the scene. Those that make jokers, replace, exchange, swap, unlock with an
 * effect or cover also see to `refreshResult`, even if a named card is missing; the others leave
 * it alone. A place that the record names but the scene lacks is reported through outOfStep(), and
 * the rest goes on.
 */
#include "features/battle/skills/card_results.h"

#include "features/battle/scene/battle_scene.h"
#include "messages/skill_result.h"
#include "rules/battle_utils.h"
#include "rules/skill_logic.h"
#include "ui/animation/combine_animation.h"
#include "ui/animation/frame_tween.h"

#include <algorithm>

namespace zizod::CardResults {

using namespace BattleSF;

namespace {

/// A card that lies there, and what it turns into.
struct Change {
    Ref<ZizodPanel> view;
    Ref<ZizodDto> card;
};

void cardsChanged(PlaySkillData& play) { play.scene.dispatchEventWith(BattleSkillHandle::CARDS_CHANGED); }

// An empty place becomes a null entry, so the index in the list stays the number of the place.
Cards cardsIn(const CardRow& row) {
    Cards cards;
    for (const auto& view : row.views()) cards.push_back(view ? view->zizodDto() : nullptr);
    return cards;
}

/// The card that a result names; `from` is the side whose hand is the own one.
Ref<ZizodPanel> cardAt(BattleSide& from, BattleScene& scene, int code, int index) {
    // An unknown code leaves this null and is reported like an empty place, so callers must cope
    // with null.
    Ref<ZizodPanel> view;
    if (code == PlaceCode::table) view = scene.table().at(index);
    if (code == PlaceCode::ownHand) view = from.hand().at(index);
    if (code == PlaceCode::otherHand) view = from.opponent().hand().at(index);
    if (!view) scene.outOfStep(numbered("no card at ", code) + numbered("|", index));
    return view;
}

/// Lays a copy of the card into a layer of the effect. What is face down stays so.
bool showInLayer(const Ref<DisplayObject>& effect, const char* layerName, const ZizodPanel& view, Ref<ZizodDto> card) {
    // The layer must exist, be a tween and move a container. If not, false tells the caller to
    // leave the real card in sight.
    const auto layers = as<CombineAnimation>(effect);
    const auto layer = layers ? as<FrameTween>(layers->getAnimation(layerName)) : nullptr;
    const auto holder = layer ? as<Container>(layer->tweenObject()) : nullptr;
    if (!holder) return false;
    const auto copy = make<ZizodPanel>(std::move(card));
    copy->hidden(view.hidden());
    holder->add(copy);
    return true;
}

/// Each card is seen to turn into its new one, while the real one is out of sight. All change when the first has.
void changeCards(PlaySkillData& play, const std::vector<Change>& changes) {
    PlaySkillData::Done apply = [&play, changes] {
        for (const auto& [view, card] : changes) {
            // The row is looked up for each change, as one list may mix cards of the table and of
            // both hands.
            play.scene.row(view->type).replaceZizod(view->pos, card);
            view->visible(true);
        }
        cardsChanged(play);
        play.refreshResult();
    };
    for (const auto& [view, card] : changes) {
        // The first effect takes `apply` along and later ones get null, so the changes are made
        // once for all cards.
        const auto effect = play.playBuff(play.scene.row(view->type).cardPos(view->pos), std::exchange(apply, nullptr));
        if (showInLayer(effect, "zizod1", *view, view->zizodDto()) && showInLayer(effect, "zizod2", *view, card))
            view->visible(false);
    }
    // Still set only if there was no change to show. Running it now means that the result is
    // refreshed even for an empty list.
    if (apply) apply();
}

// A negative index means that no card is named: the result is refreshed without a report.
// Otherwise the new card keeps suit and rank.
void makeJoker(PlaySkillData& play, int code, int index) {
    const auto view = index < 0 ? nullptr : cardAt(play.own(), play.scene, code, index);
    if (!view) return play.refreshResult();
    changeCards(play, {{view, getZizodDto(view->zizodDto()->suit, view->zizodDto()->rank, true)}});
}

// The slots are the complete set of locks, not an addition: setLockZizod() also opens those left
// out. An empty list plays no effect and opens the whole hand at once, which is what unlock()
// uses.
void lock(PlaySkillData& play, Hand& hand, const std::vector<int>& slots) {
    PlaySkillData::Done apply = [&play, &hand, slots] {
        hand.setLockZizod(slots);
        cardsChanged(play);
    };
    for (const int slot : slots) {
        if (hand.has(slot))
            play.playSkill(SKILL_ACTIONED_SHOW, hand.cardPos(slot), std::exchange(apply, nullptr));
        else
            play.scene.outOfStep(numbered("no slot to lock at ", slot));
    }
    if (apply) apply();
}

/// The cards that differ slide out, and the new ones in.
void takeHand(PlaySkillData& play, Hand& hand, const Cards& cards) {
    // A hand of the wrong size is reported but still dealt; the loop below compares only as far as
    // both lists reach.
    if (cards.size() != Hand::SLOTS) play.scene.outOfStep(numbered("a hand of ", int(cards.size())));
    const Cards held = cardsIn(hand);
    std::vector<int> differing;
    // If only slots 0 and 1 differ, just these two are cleared, while getZizod() afterwards is
    // given the full hand.
    for (int slot = 0; slot < int(std::min(held.size(), cards.size())); ++slot)
        if (!ZizodDtoContrast(held[slot], cards[slot])) differing.push_back(slot);
    // An empty list would sweep the whole hand.
    if (!differing.empty()) hand.clearZizod(differing);
    hand.getZizod(cards);
}

} // namespace

void sacrifice(PlaySkillData& play) {
    // Two kinds of record carry the same list, so the second is asked for only when the first
    // doesn't fit.
    const auto plain = as<SkillResult_202>(play.activeSkillResult->skillResult);
    lock(play, play.own().hand(), plain ? plain->lockZizodIndexs : play.record<SkillResult_207>().lockZizodIndexs);
}

void lockOtherHand(PlaySkillData& play) {
    lock(play, play.other().hand(), play.record<SkillResult_221>().lockZizodIndexs);
}

void redealCentre(PlaySkillData& play) {
    const std::vector<int> cells(BattleUtils::INIT_POINT.begin(), BattleUtils::INIT_POINT.end());
    const Cards& dealt = play.record<SkillResult_213>().centerPokers;
    if (dealt.size() != cells.size()) play.scene.outOfStep(numbered("inner cards: ", int(dealt.size())));
    play.scene.table().clearZizod(cells);
    // Dealing waits until the old cards have had time to leave. It is owed, so settling the result
    // early still brings the new cards.
    after(play.scene.showing(), REDEAL_SECONDS, play.owe([&play, cells, dealt] {
        // The table is read only now, so the outer cells keep what they hold at this moment. The
        // dealt cards follow the order of INIT_POINT: the first goes to the first cell listed
        // there.
        Cards cards = cardsIn(play.scene.table());
        for (size_t index = 0; index < std::min(cells.size(), dealt.size()); ++index)
            cards[cells[index]] = dealt[index];
        play.scene.table().getZizod(cards);
        cardsChanged(play);
    }));
}

void trade(PlaySkillData& play) {
    const auto& hands = play.record<SkillResult_218>();
    takeHand(play, play.own().hand(), hands.myPokers);
    takeHand(play, play.other().hand(), hands.antiPokers);
    cardsChanged(play);
}

void unlock(PlaySkillData& play) { lock(play, play.own().hand(), {}); }

void reveal(PlaySkillData& play) { play.own().hand().setHiddenZizod(false); }

void makeHandJoker(PlaySkillData& play) {
    makeJoker(play, PlaceCode::ownHand, play.record<SkillResult_214>().handZizodIndex);
}

void makeAnyJoker(PlaySkillData& play) {
    const auto& made = play.record<SkillResult_215>();
    // The hand goes first. The table's index counts only when the hand's is negative; if both are,
    // makeJoker() merely refreshes.
    if (made.handZizodIndex >= 0) return makeJoker(play, PlaceCode::ownHand, made.handZizodIndex);
    makeJoker(play, PlaceCode::table, made.tableZizodIndex);
}

void redealCard(PlaySkillData& play) {
    const auto& dealt = play.record<SkillResult_216>();
    const auto view = cardAt(play.own(), play.scene, dealt.changeType, dealt.changeIndex);
    if (!dealt.newZizod) play.scene.outOfStep("no new card");
    // Without the old or the new card nothing can turn, but the buffs still have to be taken over.
    if (!view || !dealt.newZizod) return play.refreshResult();
    changeCards(play, {{view, dealt.newZizod}});
}

void exchange(PlaySkillData& play) {
    // A group is a flat run of place code and index, so four numbers name two cards. A card that
    // isn't found is kept as null, because leaving it out would shift all later pairs.
    std::vector<Ref<ZizodPanel>> named;
    // Unlike all other results, this one names the hands as the player sees them, whoever has cast.
    for (const auto& group : play.record<SkillResult_220>().changeGroups)
        for (size_t at = 0; at + 1 < group.size(); at += 2)
            named.push_back(cardAt(play.scene.my(), play.scene, group[at], group[at + 1]));
    if (named.size() % 2 != 0) play.scene.outOfStep("a card without a partner");

    std::vector<Change> changes;
    for (size_t at = 0; at + 1 < named.size(); at += 2) {
        const auto &one = named[at], &partner = named[at + 1];
        if (!one || !partner) continue;
        // Both copies are taken before anything is replaced, so the second replacement doesn't
        // pick up the result of the first.
        changes.push_back({one, copyOf(partner->zizodDto())});
        changes.push_back({partner, copyOf(one->zizodDto())});
    }
    changeCards(play, changes);
}

void swapHands(PlaySkillData& play) {
    Hand &own = play.own().hand(), &other = play.other().hand();
    // Both hands are read in full before the first slot is written. The cards change at once, and
    // only the refresh is left to the effects.
    const Cards given = cardsIn(own), taken = cardsIn(other);
    for (int slot = 0; slot < Hand::SLOTS; ++slot) {
        own.replaceZizod(slot, taken[slot]);
        other.replaceZizod(slot, given[slot]);
    }
    cardsChanged(play);
    play.playBuffs({own.cardPos(0), other.cardPos(0)}, play.refreshResult);
}

/// The first lock breaks at once, the others with the end of its effect.
void breakLocks(PlaySkillData& play) {
    Hand& hand = play.own().hand();
    std::vector<int> locked;
    std::vector<Point> places;
    for (const auto& view : hand.views()) {
        if (!view || !view->lock()) continue;
        // The first locked card found gets an effect but isn't listed. With slots 0 and 1 locked,
        // both get a place, `locked` holds just 1, and so slot 0 opens right away.
        if (!places.empty()) locked.push_back(view->pos);
        places.push_back(hand.cardPos(view->pos));
    }
    hand.setLockZizod(locked);
    play.playBuffs(places, [&play] {
        // Opens the remaining locks and, unlike the call above, also announces that the possible
        // moves have changed.
        unlock(play);
        play.refreshResult();
    });
}

// One effect at the first slot stands for the whole hand, and the cards are covered only in its
// callback.
void hide(PlaySkillData& play) {
    play.playBuff(play.own().hand().cardPos(0), [&play] {
        play.own().hand().setHiddenZizod(true);
        play.refreshResult();
    });
}

} // namespace zizod::CardResults
