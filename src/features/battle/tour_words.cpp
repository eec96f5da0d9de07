/*
 * Plays battle moves by sending touches to the stage, as a finger would, so the game's own input
 * handling does the rest. `battleAtRest` gives a scene only between animations, `movesFrom`
 * narrows the hints to moves that fit what already lies, and `lay` turns the first of them into
 * one drag. A move takes two cards and so two calls of `lay`; between them the state is held by
 * the controller, not here.
 */
#include "features/battle/tour_words.h"

#include "base/log.h"
#include "controls/parts.h"
#include "display/search.h"
#include "display/stage.h"
#include "display/touch.h"
#include "display/tour.h"
#include "features/battle/handles/battle_controller.h"
#include "features/battle/scene/battle_scene.h"
#include "ui/scenes.h"

namespace zizod {
namespace {

constexpr int movesOfADrag = 8;

// Each card is preceded by a space, so the text can be appended directly to a label or a number.
// An empty place is written as "-", which keeps the later cards at their positions.
std::string describe(const CardRow& row) {
    std::string text;
    for (const auto& card : row.views())
        text += " " + (card ? BattleSF::getZizodName(card->zizodDto()->suit, card->zizodDto()->rank) : "-");
    return text;
}

/// The sides stand in the server's order, so that two clients of one battle write the same.
std::string describe(BattleScene& scene) {
    std::string text = "round " + std::to_string(scene.round()) + ":" + describe(scene.table());
    const Who first = scene.isReversal() ? Who::anti : Who::my;
    for (BattleSide* side : {&scene.side(first), &scene.side(otherThan(first))})
        text += " | " + std::to_string(side->member().currentHp) + " " + std::to_string(side->member().power) +
                describe(side->hand());
    return text;
}

Ref<BattleScene> battleAtRest() {
    const auto scene = as<BattleScene>(Scenes::currentScene());
    return scene && !scene->timerLine().running() && scene->table().count() > 0 ? scene : nullptr;
}

/// Those that go on from the card that lies already, and if the tutorial demands a hand type, those that make it.
std::vector<PairLineData> movesFrom(BattleScene& scene) {
    // `posIndex` holds the two hand slots first, then the two table cells, so a card that lies
    // already must match entries 0 and 2.
    const BattleController& controller = scene.controller();
    auto moves = controller.hint().findAllPairLineData();
    if (controller.selectZizodArr().size() == 1)
        std::erase_if(moves,
                      [slot = controller.selectZizodArr()[0]->pos, cell = controller.zizodIndexArr()[0]](
                          const PairLineData& move) { return move.posIndex[0] != slot || move.posIndex[2] != cell; });
    const auto wrong = [&](const PairLineData& move) { return move.type != controller.targetType; };
    // -1 demands nothing. If no move makes the demanded type, all are kept, so that play still
    // goes on.
    if (controller.targetType != -1 && !std::ranges::all_of(moves, wrong)) std::erase_if(moves, wrong);
    return moves;
}

} // namespace

void touch(Point at) {
    sendTouch(Phase::began, at);
    sendTouch(Phase::ended, at);
}

void drag(Point from, Point to) {
    sendTouch(Phase::began, from);
    // From x 100 to x 180 the finger is reported at 110, 120 and so on up to 180, so it has
    // reached the target before it is lifted.
    for (int move = 1; move <= movesOfADrag; ++move)
        sendTouch(Phase::moved,
                  {from.x + (to.x - from.x) * move / movesOfADrag, from.y + (to.y - from.y) * move / movesOfADrag});
    sendTouch(Phase::ended, to);
}

bool lay(BattleScene& scene) {
    const auto passSpot = search::spotOn(scene.ui().passBtn);
    const BattleController& controller = scene.controller();
    const auto& laid = controller.selectZizodArr();
    if (scene.timerLine().running() || laid.size() > 1) return false;
    // A tip is tapped away first, and the card has to wait for another call.
    if (const auto talk = search::spotOn(search::first("NewbieTip"))) {
        touch(*talk);
        return false;
    }
    const auto moves = movesFrom(scene);
    if (moves.empty()) {
        if (!passSpot) return false;
        touch(*passSpot);
        return true;
    }
    const auto from = search::spotOn(scene.my().hand().at(moves[0].posIndex[laid.size()]));
    if (!from) return false;
    // Read before the drag, which may itself change what lies.
    const bool last = laid.size() == 1;
    const auto cell = scene.table().getPos(moves[0].posIndex[laid.size() + 2]);
    drag(*from, middleOf(cell->bounds(&Stage::get())));
    return last;
}

void addBattleTourWords() {
    addTourWord("lay", [](const auto&) {
        const auto scene = battleAtRest();
        return scene && lay(*scene);
    });
    addTourWord("fight", [logged = std::string()](const auto&) mutable {
        const auto scene = battleAtRest();
        if (!scene) return false;
        // `logged` lives in the lambda between calls, so a state is written once, however often
        // the word runs while nothing changes.
        if (const std::string now = describe(*scene); now != std::exchange(logged, now)) logLine("battle: " + now);
        if (!scene->decided()) lay(*scene);
        return scene->decided();
    });
}

} // namespace zizod
