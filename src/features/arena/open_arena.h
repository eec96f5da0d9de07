#pragma once

#include "features/common/door.h"
#include "messages/battle_room.h"
#include "messages/contest.h"
#include "messages/qualifying.h"
#include "rules/gate_level.h"

#include <string>

namespace zizod {

inline constexpr Gate ladderGate{GateLevel::ladder};
inline constexpr Gate pkGate{GateLevel::pk, "{0}级开放"};
inline constexpr Gate rankedGate{GateLevel::ranked, "{0}级开放"};
inline constexpr Gate tournamentGate{GateLevel::tournament, "锦标赛将在{0}级时开放"};
inline constexpr Gate contestGate{GateLevel::contest, "{0}级开放"};
inline constexpr Gate betGate{GateLevel::bet, "{0}级开放"};

/// The numbers are those of a `PlaceLink` to the arena.
enum class PkMode { any = -1, ranked, tournament, contest, bet };

/// Invites one friend, and calls `sent` once the server has taken the invitation.
using SendInvitation = Callback<std::string /*playerId*/, Callback<> /*sent*/>;

/// Also the way back from a battle on the ladder.
void openRivalLadder();
/// The PvP hub and in it a mode, behind that mode's gate. `ranked` is the way back from ranked and invited battles.
void openPk(PkMode mode = PkMode::any);
/// The hub, which celebrates the row of this `OpenFunction`. False when nothing covers the city.
bool openPkUnlock(int function);
/// The running tournament's window alone, without the hub.
void openTournament();
/// The invitations that other players have sent.
void openPkInvitations();

// The ways back from a battle. Each leads through the hub.
/// `lifeLost` lets the window show the life going.
void gotoTitleMatch(bool lifeLost = false);
/// Fetches the contest anew; then its bracket, or the tickets for a player who hasn't entered.
void gotoContest();
void gotoBetPk(bool won = false, int diamondsWon = 0);
/// Repeats a call into the contest that came during a battle, while its time runs. For the result windows.
void checkContestEnter();

// Where the formation window leads.
/// The contest's bracket in place of the hub; one that is open already takes the room.
void openContestRoom(Ref<ContestRoomDto> room);
/// The waiting room of a bet that the player has just offered.
void openBetRoom(Ref<BattleRoomDto> room, int stake);
/// The waiting room of another player's bet, which it joins with this line-up of static hero ids.
void joinBetRoom(Ref<InviteBattleNotify> invitation, std::string lineUp);

/// The friends who are online and of this level, each with a button that invites. None below the VIP level.
void openFriendPicker(SendInvitation send, int lowestLevel = 0, int lowestVipLevel = 0);

} // namespace zizod
