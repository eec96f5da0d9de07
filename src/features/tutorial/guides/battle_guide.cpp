/*
 * Gives battle lessons their means: taking hold of a battle, asking how far it has come, drawing a
 * move with the hand and limiting which hand type may be made. enter() or teach() has to come
 * first, since battle() is null until the scene has been stored. It is null again once another
 * scene is current, so the helpers look it up on each call and in each delayed callback. The
 * lesson state, the banner and the demanded type are undone when the guide's scope ends.
 */
#include "features/tutorial/guides/battle_guide.h"

#include "controls/parts.h"
#include "display/ui_text_field.h"
#include "features/battle/handles/battle_controller.h"
#include "features/tutorial/newbie_pointer.h"
#include "features/tutorial/screens_ahead.h"
#include "rules/battle_utils.h"
#include "ui/animation/animation_utils.h"
#include "ui/scenes.h"
#include "views/ui10011.h"

#include <cmath>

namespace zizod {
namespace {

// Seconds for which the cards must stay as they are before the hand shows a move.
constexpr double hesitation = 2;

} // namespace

bool BattleGuide::enter(int stage) {
    if (passed(stage)) return finish();
    const auto scene = as<BattleScene>(Scenes::currentScene());
    // A scene not yet shown, or a battle of another kind, gives no record, and the trigger is
    // asked again in a later frame.
    const auto record = scene && scene->shown() ? as<PveBattleDto>(scene->data()) : nullptr;
    if (!record || record->instanceId != stage) return false;
    return teach(scene);
}

bool BattleGuide::teach(const Ref<BattleScene>& battle) {
    battle_ = battle;
    // Only from here on does a missing battle count as deserted; before, it just means that the
    // trigger is waiting.
    teaches_ = true;
    battle->lesson(BattleScene::Lesson::running);
    // Auto-play goes on with the next turn. At once it might move in a battle that a new login is about to replace.
    undoAtEnd([this] {
        if (const auto left = this->battle()) left->lesson(BattleScene::Lesson::over);
    });
    battle->ui().backBtn->visible(false);
    return true;
}

Ref<BattleScene> BattleGuide::battle() const {
    const auto scene = battle_.lock();
    return scene && scene == Scenes::currentScene() ? scene : nullptr;
}

bool BattleGuide::idle() const {
    const auto scene = battle();
    return scene && !scene->timerLine().running() && scene->my().hand().count() > 0;
}

bool BattleGuide::past(int round) const {
    const auto scene = battle();
    // A step for round 3 is past from round 4 on, or once the battle is decided. Without a battle
    // nothing is past.
    return scene && (scene->decided() || scene->round() > round);
}

bool BattleGuide::cardsLaid(size_t count) const {
    const auto scene = battle();
    return scene && scene->controller().selectZizodArr().size() == count;
}

std::optional<PairLineData> BattleGuide::moveMaking(int handType) const {
    // The caller makes sure that battle() isn't null.
    const BattleController& controller = battle()->controller();
    for (PairLineData& move : controller.hint().findAllPairLineData()) {
        if (move.type != handType) continue;
        if (controller.selectZizodArr().empty()) return move;
        // posIndex holds two hand slots, then two table cells. The swaps bring the laid card and
        // its cell to the front of their pairs: with slot 2 laid on cell 7, the move 5, 2, 7, 9
        // becomes 2, 5, 7, 9 and fits. A move that matches only the slot or only the cell is
        // passed over.
        auto& [slot, otherSlot, cell, otherCell] = move.posIndex;
        const int laidSlot = controller.selectZizodArr().front()->pos, laidCell = controller.zizodIndexArr().front();
        // Either card may lie at either end.
        if (laidSlot == otherSlot) std::swap(slot, otherSlot);
        if (laidCell == otherCell) std::swap(cell, otherCell);
        if (laidSlot == slot && laidCell == cell) return move;
    }
    return {};
}

void BattleGuide::helpToMake(int handType) {
    if (!idle() || !silent()) return;
    const size_t laid = battle()->controller().selectZizodArr().size();
    // The same count as before means that the hint is already waiting or shown. A new count, or
    // the first call, drops the old hint and starts the wait again.
    if (std::exchange(laidWhenStill_, laid) == laid) return;
    NewbiePointer::clear();
    help_.cancel();
    if (laid > 1) return;
    help_ = after(scope(), hesitation, [this, handType, laid] {
        const auto scene = battle();
        // Nobody draws while somebody speaks: the wait begins anew.
        if (!scene || !silent()) return laidWhenStill_.reset();
        // With no card laid, the hand goes from slot posIndex[0] to cell posIndex[2]; with one
        // laid, from posIndex[1] to posIndex[3], which moveMaking() has made the pair still to be
        // played.
        if (const auto move = moveMaking(handType))
            showDrag(scene->my().hand().getPos(move->posIndex[laid]), scene->table().getPos(move->posIndex[laid + 2]));
    });
}

bool BattleGuide::showBanner(int handType) {
    // The old banner goes first, so a change of hand type doesn't leave two on the stage.
    if (banner_) std::exchange(banner_, nullptr)->removeFromParent(true);
    const auto scene = battle();
    // Also true without a battle, so that a missing banner doesn't hold up the step.
    if (!scene || handType == 0) return true;
    const auto banner = make<UI10011_L_ModelTypePanel>();
    banner->touchable(false);
    banner->modelTypeTxt->text(BattleSF::getModelName(handType));
    const Rect stage = scene->stageRect();
    banner->place(std::floor(stage.x + (stage.width - banner->width()) / 2), scene->placeOf(*scene->ui().antiPos).y);
    scene->add(banner_ = banner);
    undoAtEnd([banner] { banner->removeFromParent(true); });
    return true;
}

bool BattleGuide::demand(int handType) {
    const auto scene = battle();
    if (!scene) return false;
    scene->controller().targetType = handType;
    undoAtEnd([this] { demandNothing(); });
    return true;
}

bool BattleGuide::demand(int handType, const std::string& wrong) {
    if (!demand(handType)) return false;
    // Handed to returnFirstCard() below instead of being called at once. It chooses its move only
    // when it runs, and if no move makes the hand type any more, it marks nothing and says
    // nothing.
    const Callback<> correct(scope(), [this, handType, wrong] {
        const auto move = battle() ? moveMaking(handType) : std::nullopt;
        if (!move) return;
        battle()->table().setPairLinePos(*move);
        explain(wrong);
    });
    battle()->controller().targetTypeErrorFun = Callback<>(scope(), [this, correct] {
        if (const auto scene = battle()) scene->controller().returnFirstCard(correct);
    });
    return true;
}

bool BattleGuide::demandNothing() {
    // As the undo of demand() this may run after the battle has gone, and then has nothing to
    // reset.
    if (const auto scene = battle()) {
        scene->controller().targetType = -1;
        scene->controller().targetTypeErrorFun = nullptr;
    }
    return true;
}

void BattleGuide::openCells(BattleScene& battle, const std::vector<int>& cells) {
    for (const int cell : cells) {
        // A cell that isn't banned is skipped, so opening it twice plays the effect once. The ban
        // is lifted even if the effect can't be made.
        if (std::erase(battle.data()->banPoint, cell) == 0) continue;
        const auto effect = addEffect(battle.effectSprite, "Battle.OpenBanEffect");
        if (!effect) continue;
        const Point middle = middleOf(battle.table().getRectangle(cell, cell));
        effect->place(middle.x, middle.y);
        AnimationUtils::playEndDisposeAnimation(effect);
    }
    // Once, after all the cells have been taken out of the list.
    battle.table().refreshBanTablePos();
}

} // namespace zizod
