/*
 * Forwards the hub's paid modes to their windows; any mode other than `bet` opens the tickets.
 */
#include "features/arena/contest/contest_doors.h"

#include "features/arena/contest/bet_pk_win.h"
#include "features/arena/contest/contest_win.h"

namespace zizod {

void openContestBracket(Ref<ContestRoomDto> room) { ContestWin::openWin(std::move(room)); }

void openStakes(PkMode mode) { BetPkWin::openBetPk(mode == PkMode::bet ? BetPkWin::TYPE_BET : BetPkWin::TYPE_CONTEST); }

} // namespace zizod
