#include "features/arena/open_arena.h"

#include "features/arena/contest/contest_call.h"

namespace zizod {

namespace {

Gate gateOf(PkMode mode) {
    switch (mode) {
    case PkMode::ranked: return rankedGate;
    case PkMode::tournament: return tournamentGate;
    case PkMode::contest: return contestGate;
    case PkMode::bet: return betGate;
    default: return pkGate;
    }
}

} // namespace

void openRivalLadder() {
    if (ladderGate.admits()) wayBackNotOpenYet();
}

void openPk(PkMode mode) {
    if (gateOf(mode).admits()) wayBackNotOpenYet();
}

bool openPkUnlock(int) { return false; }

void openTournament() { notOpenYet(); }

void openPkInvitations() { notOpenYet(); }

void gotoTitleMatch(bool) { wayBackNotOpenYet(); }

void gotoContest() { wayBackNotOpenYet(); }

void gotoBetPk(bool, int) { wayBackNotOpenYet(); }

void checkContestEnter() { ContestCall::repeat(); }

void openContestRoom(Ref<ContestRoomDto>) { notOpenYet(); }

void openBetRoom(Ref<BattleRoomDto>, int) { notOpenYet(); }

void joinBetRoom(Ref<InviteBattleNotify>, std::string) { notOpenYet(); }

void openFriendPicker(SendInvitation, int, int) { notOpenYet(); }

} // namespace zizod
