/*
 * Appends the scoring of a move to the time line. appendScoring() darkens the stage and lowers the
 * cards, has appendLine() add two steps for each line, the flash of its cards and then light,
 * banner and power, and passes the result on to the attacks. Those lift the cards and clear the
 * masks at their end, and only then is the other side's power set.
 */
#include "features/battle/playback/line_show.h"

#include "features/battle/scene/battle_scene.h"
#include "rules/battle_utils.h"
#include "shell/sound_manager.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double restBeforeAttacks = 0.2;
/// A move of more lines than this has the stronger effects.
constexpr size_t mostPlainLines = 2;
// Line numbers 0 to 4 are treated as rows, 5 to 9 as columns, and 10 and 11 as the diagonals.
constexpr int firstColumn = 5, fallingDiagonal = 10, risingDiagonal = 11;

/// Flashes the cards that make the line's hand.
void hitRanksEffect(BattleScene& scene, int line, bool strong) {
    Cards cards;
    for (const int cell : BattleUtils::POKERS_LINE[line]) cards.push_back(scene.data()->tablePokers[cell]);
    const auto ranks = BattleUtils::getEvaluatorHitRanks(cards);
    // No result and an empty one differ: without a result nothing flashes, while an empty list
    // makes every card of the line flash. With ranks of just 7, the sevens and the jokers do.
    if (!ranks) return;
    for (const int cell : BattleUtils::POKERS_LINE[line]) {
        const auto card = scene.table().at(cell);
        if (!card) continue;
        const int rank = card->zizodDto()->rank;
        if (ranks->empty() || rank == ZizodDto::Rank_JOKER || std::ranges::count(*ranks, rank) > 0)
            scene.effects().play(strong ? "Battle.LineHigherZizodEffect" : "Battle.LineZizodEffect", card,
                                 ZizodPanel::middle());
    }
}

/// The light starts at the outer edge of the line's first cell, or at its outer corner.
void showLineEffect(BattleScene& scene, int line, bool strong) {
    const int first = BattleUtils::POKERS_LINE[line].front();
    const Rect cell = scene.table().getRectangle(first, first);
    std::string name = strong ? "Battle.LineHigherEffect___" : "Battle.LineEffect___";
    Point at{line == risingDiagonal ? cell.right() : cell.x, cell.y};
    if (line < firstColumn) {
        name += "H";
        at.y += cell.height / 2;
    } else if (line < fallingDiagonal) {
        name += "V";
        at.x += cell.width / 2;
    } else {
        name += "O";
    }
    if (const auto light = scene.effects().play(name, scene.effectSprite, at))
        light->scaleX(line == risingDiagonal ? -1 : 1);
    SoundManager::addEffectMusic(SoundStaticFinal::CARD_SET);
}

void appendLine(BattleScene& scene, BattleSide& side, const BattleResult& result, size_t index, double bannerSeconds) {
    const int line = result.lines[index];
    // The cast turns a negative line into a huge number, so one comparison catches both ends. Hand
    // types and powers run parallel to the lines, and a line without its entry is reported and
    // adds no steps, while the others go on.
    if (size_t(line) >= BattleUtils::POKERS_LINE.size() || index >= result.modelTypes.size() ||
        index >= result.attackPowers.size())
        return scene.outOfStep(BattleSF::numbered("nothing fits line ", line));

    const bool strong = result.lines.size() > mostPlainLines;
    // Plain values are taken out of the result here, because the steps copy what they use and run
    // after this call has returned.
    const int handType = result.modelTypes[index], power = result.attackPowers[index], count = int(result.lines.size());
    scene.timerLine().addFunc(BattleSF::MODEL_HIGH_RANK_GAP_TIMER,
                              [=, &scene] { hitRanksEffect(scene, line, strong); });
    scene.timerLine().addFunc(bannerSeconds, [=, &scene, &side] {
        showLineEffect(scene, line, strong);
        side.attackControl().showModelEffect(handType, int(index), count);
        side.setPower(power, true, true);
    });
}

} // namespace

void appendScoring(BattleScene& scene, Who who, const Ref<BattleResult>& result, double bannerSeconds) {
    if (!result) return;
    TimerLine& line = scene.timerLine();
    BattleSide& side = scene.side(who);
    line.addFunc(0, [&scene, result] {
        scene.masks().showLinesMask(result->lines);
        scene.lowerCards(true);
    });
    for (size_t index = 0; index < result->lines.size(); ++index)
        appendLine(scene, side, *result, index, bannerSeconds);
    // Keeps the last banner and power in view for a moment before the heroes step forward.
    line.addWait(restBeforeAttacks);
    side.attackControl().showPetAttack(result);
    line.addFunc(0, [&side, result] { side.opponent().setPower(result->beAttackPower, true, true); });
}

} // namespace zizod
