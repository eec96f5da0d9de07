/*
 * Follows one finger from touch to drop and keeps what it has laid. A touch that begins on one of
 * the player's cards makes it current_; dragging, or tapping a place, picks target_, and lifting
 * the finger lays the card, returns it or leaves it chosen. laid_ and cells_ run in parallel and
 * must change together; two entries close the input until the move is committed or taken back. The
 * second card sends the move through the battle handle once it lies, and events of the scene make
 * the controller drop or take back its cards.
 */
#include "features/battle/handles/battle_controller.h"

#include "display/touch.h"
#include "features/battle/scene/battle_scene.h"
#include "features/battle/scene/card_motion.h"
#include "rules/battle_utils.h"
#include "shell/sound_manager.h"
#include "ui/notice.h"

#include <cmath>

namespace zizod {

using namespace BattleSF;

namespace {

/// A finger that moves no more often than this, and no further, has tapped.
constexpr int movesOfATap = 3;
constexpr double reachOfATap = 30;

} // namespace

BattleController::BattleController(BattleScene& scene) : scene_(scene), preview_(scene), hint_(scene) {
    for (const auto& area :
         std::initializer_list<Ref<DisplayObject>>{scene.ui().tablePos, scene.ui().myPos, scene.zizodSprite})
        area->addEventListener(scene.scope(), "touch", [this](TouchEvent& touch) { touched(touch); });
    scene.addEventListener(scene.scope(), BattleScene::FIRST_CARD_LANDED,
                           [this](Event& landed) { preview_.findLineShowMask(*landed.get<int>()); });
    scene.addEventListener(scene.scope(), BattleSkillHandle::USE_CHANGED, [this] { skillUseChanged(); });
    scene.addEventListener(scene.scope(), BattleSkillHandle::CARDS_CHANGED, [this] { hint_.upDataPairLineTip(); });
    scene.addEventListener(scene.scope(), BattleScene::CLEARING, [this] {
        takeBackAll();
        hint_.hidePairLineTip();
    });
}

void BattleController::skillUseChanged() {
    // touched() accepts no card while a skill is in use, so the held one is let go first. When the
    // skill ends, the hint's countdown starts anew, except in a real-time battle.
    if (scene_.skillHandle().inUse()) {
        dropCurrentZizod();
        hint_.hideMarkers();
    } else if (scene_.battleType() != BattleType::realTime) {
        hint_.countDownStart();
    }
}

void BattleController::touched(const TouchEvent& touch) {
    const bool open = !scene_.skillHandle().inUse() && scene_.zizodSprite->touchable() && laid_.size() < 2;
    // While a card is dragged, a second finger is ignored. A card chosen by a tap has no finger
    // any more, so whichever comes next may name its cell.
    if (touch.phase == Phase::began && open && (!dragged_ || finger_ == touch.id)) {
        finger_ = touch.id;
        moves_ = 0;
        began_ = touch.at;
        return touchBegan(touch.object());
    }
    if (finger_ != touch.id) return;
    if (!open || touch.cancelled) return dropCurrentZizod();
    if (touch.phase == Phase::moved && current_) moved(touch.at);
    if (touch.phase == Phase::ended) touchEnded();
}

void BattleController::touchBegan(const Ref<DisplayObject>& object) {
    if (const auto card = as<ZizodPanel>(object); card && card->type == CardKind::my) {
        hold(card);
        scene_.zizodSprite->add(card);
        // hold() has already made this card current, so placesFirst() holds here if the laid card
        // is being taken up again. A second card leaves the preview of the first alone.
        if (laid_.empty() || !placesFirst()) return;
        scene_.masks().clearMask();
        return preview_.end();
    }
    if (current_ && (object == ownSlot() || std::ranges::count(candidates(), object) > 0)) setCurrentCardPos(object);
}

void BattleController::moved(Point finger) {
    // 18 across and 24 down is a distance of exactly 30 and still a tap; the fourth move starts a
    // drag however short it was. Once dragged_ is set, coming back near the start does not undo
    // it.
    const bool far = std::hypot(finger.x - began_.x, finger.y - began_.y) > reachOfATap;
    if (++moves_ > movesOfATap || far || dragged_) drag(scene_.fromStage(finger));
}

void BattleController::drag(Point finger) {
    dragged_ = true;
    current_->choose(false);
    const Point half = ZizodPanel::middle();
    moveDropZizodPos(current_, {finger.x - half.x, finger.y - half.y}, ZizodPanel::MOVE_SCALE);
    setCurrentCardPos(distanceDetection(*current_, candidates()));
    scene_.zizodSprite->add(current_); // Above the masks that the new target has brought.
}

void BattleController::touchEnded() {
    finger_.reset();
    if (!current_) return;
    const int cell = scene_.table().indexOf(target_);
    // A banned cell clears the target and so counts as a miss below: a dragged card goes back, a
    // tapped one stays chosen.
    if (scene_.table().banned(cell)) {
        red("此处不能摆牌");
        setCurrentCardPos();
    }
    if (!target_) return dragged_ ? dropCurrentZizod() : choose();

    const auto card = current_;
    // Read before hold({}) empties current_, or a laid card that is being moved would pass for a
    // second one.
    const bool first = placesFirst();
    hold({});
    setCurrentCardPos();
    if (cell >= 0) return first ? layFirst(card, cell) : laySecond(card, cell);
    // No cell was hit but a slot: a laid card returned there leaves none laid, while a second one
    // leaves the first in place.
    if (first) forgetLaid();
    returnPos(card);
}

void BattleController::hold(const Ref<ZizodPanel>& card) {
    if (current_) current_->choose(false);
    current_ = card;
    dragged_ = false;
    if (card) SoundManager::addEffectMusic(SoundStaticFinal::CARD_HOLD);
}

void BattleController::choose() {
    if (!placesFirst() && newbiePosArr.empty()) preview_.show(laid_.front(), cells_.front());
    current_->choose(true);
}

void BattleController::dropCurrentZizod() {
    finger_.reset();
    if (!current_) return;
    const auto card = current_;
    // Both are read before hold({}) resets them. A laid card that was dragged returns to its cell,
    // one from the hand to its slot.
    const bool moved = dragged_, isLaid = !laid_.empty() && placesFirst();
    setCurrentCardPos();
    hold({});
    if (moved) returnPos(card, isLaid ? cells_.front() : -1);
}

Ref<DisplayObject> BattleController::ownSlot() const { return scene_.my().hand().getPos(current_->pos); }

std::vector<Ref<DisplayObject>> BattleController::candidates() const {
    if (!newbiePosArr.empty()) return newbiePosArr;
    const Table& table = scene_.table();
    std::vector<Ref<DisplayObject>> places;
    for (int cell = 0; cell < Table::CELLS; ++cell) {
        // The second card has a single cell to go to, the partner of the first one's. A laid card
        // is not yet in the table's record, so its own cell still counts as free when it is moved.
        const bool fits = placesFirst() || cell == BattleUtils::findAnotherPairPoint(cells_.front());
        if (fits && !table.at(cell)) places.push_back(table.getPos(cell));
    }
    places.push_back(ownSlot());
    return places;
}

// A banned cell is kept as the target, without a hover preview, so that touchEnded() can tell the
// player of it.
void BattleController::setCurrentCardPos(const Ref<DisplayObject>& target) {
    target_ = target;
    const int cell = scene_.table().indexOf(target);
    const bool banned = scene_.table().banned(cell);
    preview_.mark(target, banned);
    if (!current_ || !placesFirst()) return;
    if (cell >= 0 && !banned)
        preview_.hover(current_, cell);
    else
        preview_.end();
}

void BattleController::layFirst(const Ref<ZizodPanel>& card, int cell) {
    laid_ = {card};
    cells_ = {cell};
    returnPos(card, cell);
}

void BattleController::laySecond(const Ref<ZizodPanel>& card, int cell) {
    const int type = BattleUtils::isPairLineType(scene_.data()->tablePokers, cells_.front(), laid_.front()->zizodDto(),
                                                 cell, card->zizodDto());
    // Zero stands for no hand type: the card goes back and the first stays laid, so another can be
    // tried.
    if (type == 0) {
        red("不能形成牌型");
        return returnPos(card);
    }
    if (targetType != -1 && type != targetType) return returnPos(card, -1, targetTypeErrorFun);
    // From here two cards are laid and new touches are refused, though the move is sent only when
    // this card has landed.
    laid_.push_back(card);
    cells_.push_back(cell);
    preview_.clearCardTypePrompt();
    dropOn(card, cell, [this] { sendMove(); });
}

void BattleController::dropOn(const Ref<ZizodPanel>& card, int cell, std::function<void()> done) {
    const bool onTable = cell >= 0;
    card->choose(false);
    moveDropZizodPos(card, onTable ? scene_.table().cardPos(cell) : scene_.my().hand().cardPos(card->pos),
                     ZizodPanel::MOVE_SCALE);
    dropZizod(card, std::move(done));
    SoundManager::addEffectMusic(onTable ? SoundStaticFinal::DECK_CARD : SoundStaticFinal::CARD_BACK);
}

void BattleController::returnPos(const Ref<ZizodPanel>& card, int cell, std::function<void()> done) {
    if (!card) return;
    if (cell >= 0) preview_.show(card, cell);
    dropOn(card, cell, std::move(done));
}

void BattleController::sendMove() {
    const auto handle = scene_.battleHandle();
    // The cards may have been taken back while the second was flying, so the count is checked
    // again.
    if (handle && laid_.size() == 2) handle->putZizod(cells_[0], laid_[0]->pos, cells_[1], laid_[1]->pos);
}

void BattleController::takeBackSecondCard() {
    if (laid_.size() < 2) return;
    returnPos(laid_.back());
    laid_.pop_back();
    cells_.pop_back();
    preview_.cardTypePrompt(laid_.front(), cells_.front());
}

void BattleController::returnFirstCard(std::function<void()> done) {
    if (laid_.size() != 1) return done();
    const auto card = laid_.front();
    forgetLaid();
    preview_.clearMask();
    preview_.clearCardTypePrompt();
    returnPos(card, -1, std::move(done));
}

bool BattleController::commit(const Ref<PutZizodResult>& move) {
    const bool lies =
        laid_.size() == 2 &&
        (!move || std::array{move->tableIndex1, move->zizodIndex1, move->tableIndex2, move->zizodIndex2} ==
                      std::array{cells_[0], laid_[0]->pos, cells_[1], laid_[1]->pos});
    if (lies) {
        for (const int index : {0, 1}) scene_.my().hand().handOver(laid_[index]->pos, cells_[index]);
        // Without this, takeBackAll() would move the cards just handed over back to their places
        // in the hand.
        forgetLaid();
    }
    takeBackAll();
    return lies;
}

void BattleController::takeBackAll() {
    // A held card goes home with the laid ones; if it is the laid one taken up again, it is merely
    // placed twice.
    if (current_) laid_.push_back(current_);
    for (const auto& card : laid_) moveDropZizodPos(card, scene_.my().hand().cardPos(card->pos), 1);
    forgetLaid();
    // Later events of a touch still under way no longer match a finger and are ignored.
    finger_.reset();
    hold({});
    setCurrentCardPos();
    preview_.clearCardTypePrompt();
    // A playback that is running has masks of its own.
    if (!scene_.timerLine().running()) preview_.clearMask();
}

void BattleController::forgetLaid() {
    laid_.clear();
    cells_.clear();
}

} // namespace zizod
