#pragma once

#include "features/battle/scene/card_row.h"
#include "messages/round.h"

/// The steps of a round that move cards, appended to the scene's time line with the time that each needs. A missing
/// record appends nothing.
namespace zizod {

/// Deals to the table or a hand, in the time that so many new cards take, and rests.
void appendDeal(BattleScene& scene, CardKind row, const Cards& cards, int newCards);
/// Fills a hand up after a move or a pass.
void appendRefill(BattleScene& scene, Who who, const Ref<SendZizodResult>& sent);
/// Both cards of a move fly from the hand to the table, one after the other.
void appendPlacement(BattleScene& scene, Who who, const Ref<PutZizodResult>& move);
/// What may follow a side's move: a new table, and jokers that turn back.
void appendReset(BattleScene& scene, Who who, const Ref<ZizodResetResult>& reset);

} // namespace zizod
