/*
 * Appends the moves of cards to the scene's time line. The functions return at once, and the steps
 * run later with their own copy of the cards or a counted reference to the record. Refills and new
 * tables both go through appendDeal(), which adds a rest after the cards have come.
 */
#include "features/battle/playback/card_steps.h"

#include "features/battle/scene/battle_scene.h"

namespace zizod {

using namespace BattleSF;

namespace {

constexpr int cardsOfAMove = 2, cardsOfANewTable = 9;

} // namespace

void appendDeal(BattleScene& scene, CardKind row, const Cards& cards, int newCards) {
    // The cards start one after another and the last one still has to appear: a refill of two
    // takes two move times and one appearing time.
    scene.timerLine().addFunc(newCards * ZIZOD_MOVE_TIMER + ZIZOD_APPEAR_TIMER,
                              [&dealt = scene.row(row), cards] { dealt.getZizod(cards); });
    scene.timerLine().addWait(row == CardKind::table ? GET_TABLE_ZIZOD_WAIT_TIMER : GET_HANDLE_ZIZOD_WAIT_TIMER);
}

void appendRefill(BattleScene& scene, Who who, const Ref<SendZizodResult>& sent) {
    if (sent) appendDeal(scene, handOf(who), sent->pokers, cardsOfAMove);
}

void appendPlacement(BattleScene& scene, Who who, const Ref<PutZizodResult>& move) {
    if (!move) return;
    constexpr double seconds = PUT_CARD_TIMER + DROP_ZIZOD_DELAY + DROP_ZIZOD;
    Hand& hand = scene.side(who).hand();
    scene.timerLine().addFunc(seconds, [&hand, move] { hand.putZizod(move->zizodIndex1, move->tableIndex1, true); });
    scene.timerLine().addFunc(seconds, [&hand, move] { hand.putZizod(move->zizodIndex2, move->tableIndex2); });
}

void appendReset(BattleScene& scene, Who who, const Ref<ZizodResetResult>& reset) {
    if (!reset) return;
    Table& table = scene.table();
    // Without new table cards the old table stays and only the jokers are dealt with. The count
    // that sets the clearing time is read now, while appending, not when the step runs.
    if (!reset->tablePokers.missing()) {
        scene.timerLine().addFunc(table.count() * ZIZOD_MOVE_TIMER + ZIZOD_DISAPPEAR_TIMER,
                                  [&table] { table.clearZizod(); });
        appendDeal(scene, CardKind::table, reset->tablePokers, cardsOfANewTable);
    }
    // Appended after the deal, so that the jokers are set on the new table's cards.
    scene.timerLine().addFunc(0, [&table, &hand = scene.side(who).hand(), reset] {
        hand.setTempJokerZizod(reset->handJokerResets, false);
        table.setTempJokerZizod(reset->tableJokerResets, false);
    });
}

} // namespace zizod
