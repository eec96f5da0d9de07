/*
 * Holds one side's cards and passes them to the table. `handOver` changes the ownership at once,
 * and `putZizod` adds the flight, whose end calls `land` for the drop and the sound. Locks and
 * hiding are written to the member's record first and then read back by `dress`, so cards dealt
 * later get the same marks.
 */
#include "features/battle/scene/hand.h"

#include "features/battle/scene/battle_scene.h"
#include "features/battle/scene/card_motion.h"
#include "rules/battle_members.h"
#include "shell/sound_manager.h"

namespace zizod {
namespace {

const Container& slotsOf(UI10011& ui, Who who) {
    if (who == Who::my) return *ui.myPos;
    return *ui.antiPos;
}

} // namespace

Hand::Hand(BattleScene& scene, Who who) : CardRow(scene, handOf(who), slotsOf(scene.ui(), who), SLOTS), who_(who) {}

void Hand::putZizod(int slot, int cell, bool first) {
    // Taken before `handOver`, which empties the slot. When that succeeds the card is sure to
    // exist, so it can be dereferenced below.
    const auto card = at(slot);
    if (!handOver(slot, cell)) return;
    BattleSF::moveDropZizodPos(card, scene_.table().cardPos(cell), ZizodPanel::MOVE_SCALE, true,
                               [this, &flown = *card, first] { land(flown, first); });
}

bool Hand::handOver(int slot, int cell) {
    Table& table = scene_.table();
    const auto card = at(slot);
    if (!card || !table.has(cell)) {
        scene_.outOfStep("no card goes from slot " + std::to_string(slot) + " to cell " + std::to_string(cell));
        return false;
    }
    // This is only reported: the card that lies there gives way and the move goes on.
    if (table.at(cell)) scene_.outOfStep("a card lies on cell " + std::to_string(cell));
    table.replaceZizod(cell, nullptr);
    // The marks of the hand come off, since the table doesn't share this hand's locks or hiding.
    card->hidden(false);
    card->lock(false);
    card->cardTypePrompt(0);
    maintainZizod(slot, nullptr);
    // From here `pos` is the cell and no longer the slot, which is how `land` knows where the card
    // belongs.
    table.maintainZizod(cell, card);
    return true;
}

void Hand::land(ZizodPanel& card, bool first) {
    if (first) {
        // Posted before the hand is dimmed and before the drop begins, so listeners hear it while
        // the card is still enlarged.
        scene_.dispatchEventWith(BattleScene::FIRST_CARD_LANDED, false, card.pos);
        scene_.masks().showMask({scene_.my().hand().area()});
    }
    // Above the masks, and onto the cell also if the stage has changed its size during the flight.
    BattleSF::moveDropZizodPos(&card, scene_.table().cardPos(card.pos), ZizodPanel::MOVE_SCALE);
    BattleSF::dropZizod(&card);
    SoundManager::addEffectMusic(SoundStaticFinal::DECK_CARD);
}

void Hand::setLockZizod(const std::vector<int>& slots) {
    // Replaces the whole list, so a slot that is missing from it is unlocked by the dressing that
    // follows.
    member().lockZizodIndexs = slots;
    dressAll();
}

void Hand::setHiddenZizod(bool hidden) {
    member().hiddenZizod = hidden;
    dressAll();
}

void Hand::showHandBans(bool shown) {
    // Old veils go first in either case, so showing them twice doesn't lay one set over another.
    if (veils_) std::exchange(veils_, nullptr)->dispose();
    if (!shown) return;
    scene_.zizodSprite->add(veils_ = make<Container>());
    veils_->name("handBans");
    for (int slot = 0; slot < SLOTS; ++slot)
        if (const auto veil = addEffect(veils_, "HandBanPos")) veil->place(cardPos(slot).x, cardPos(slot).y);
}

BattleMemberDto& Hand::member() const { return scene_.side(who_).member(); }

Cards& Hand::record() const { return member().pokers; }

const char* Hand::dealingSound(int cards) const {
    // Three cards or more take the longer sound, one or two the shorter.
    return cards > 2 ? SoundStaticFinal::FOUR_CARD_MOVE : SoundStaticFinal::TWO_CARD_MOVE;
}

void Hand::dress(ZizodPanel& card) {
    card.lock(isLocked(member(), card.pos));
    card.hidden(who_ == Who::anti && member().hiddenZizod);
}

void Hand::dressAll() {
    for (const auto& card : views())
        if (card) dress(*card);
}

} // namespace zizod
