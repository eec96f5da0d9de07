/*
 * Lists the arena's windows together with the steps that bring each one up, and hands the list to
 * a random player. The helper functions lead the game into states that a single call doesn't
 * reach, such as a full room or a lost contest match. They set up the data first and open the
 * window afterwards, so that it is built from the prepared state.
 */
#include "features/random_player.h"

#include "connector/actions/contest_action.h"
#include "features/arena/contest/bet_pk_win.h"
#include "features/arena/contest/contest_enter_win.h"
#include "features/arena/contest/contest_win.h"
#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_win.h"
#include "features/arena/ladder/challenge_help_win.h"
#include "features/arena/ladder/challenge_rank_win.h"
#include "features/arena/ladder/challenge_result_win.h"
#include "features/arena/ladder/challenge_sore_win.h"
#include "features/arena/ladder/challenge_win_ii.h"
#include "features/arena/ranked/pk_king_reward_win.h"
#include "features/arena/ranked/pk_rank_win.h"
#include "features/arena/ranked/title_match_win.h"
#include "features/arena/room/morra_win.h"
#include "features/arena/room/pk_friend_invite_win.h"
#include "features/arena/room/pk_invite_win.h"
#include "practice/world.h"
#include "shell/session.h"

namespace zizod {
namespace {

// The tab is a search path, so one helper serves all three views of the reward window.
void openRewards(PlayerFixture& game, const char* tab) {
    game.console("ranked 1120");
    openPk(PkMode::ranked);
    game.comeToRest();
    game.tapAndWait("btn_reward");
    game.tapAndWait(tab);
}

void openFullRoom() {
    const auto room = PvpArenaWaitWin::ownRoom();
    // The second player must be a copy: if both seats shared one record, the new name and role
    // would show in the first seat too.
    room->roomPlayer2 = copyOf(room->roomPlayer1);
    room->roomPlayer2->nickname = "七个字的长名字";
    room->roomPlayer2->roleId = 11005;
    room->roomPlayer2->zelt_vip_level = 3;
    PvpArenaWaitWin::openPvpWait({WaitOrigin::invitation}, room);
}

void openBesideLadder(PlayerFixture& game, const char* button) {
    openRivalLadder();
    game.comeToRest();
    game.tapAndWait(button);
}

// The flag picks the first argument of the request, 0 or 3, and whether five more seconds pass
// before the player resigns.
void enterContest(PlayerFixture& game, bool drawn) {
    const auto answer = game.server.exchange(ContestAction::joinContest(drawn ? 0 : 3, "11011,11021,11031,,"));
    openContestRoom(as<ContestRoomDto>(answer));
    game.comeToRest();
    if (drawn) game.pass(5);
    game.server.exchange(ContestAction::resign()); // Or a match would begin while the window is looked at.
    game.pass(4);
}

void watchFinal(PlayerFixture& game) {
    const auto room = as<ContestRoomDto>(practice::World::get().readyReply("/contest/enterRoom"));
    room->countDown = 0;
    room->roomState = ContestRoomDto::RoomState_Playing;
    // The copy is taken before the first match is changed below, so the final keeps its own state
    // and players: it is being played, while the first match is over.
    room->champion = copyOf(room->eighth[0]);
    room->champion->matchState = room->eighth[1]->matchState = ContestMatchDto::MatchState_Playing;
    room->eighth[0]->matchState = ContestMatchDto::MatchState_Over;
    // Player one wins and the player is entered as player two, so he looks on as the one knocked
    // out.
    room->eighth[0]->winPlayerId = room->eighth[0]->player1Id;
    room->eighth[0]->player2Id = game.me().id;
    game.open<ContestWin>(room);
    game.pass(4.4);
}

// A window that appears more than once has one plain row, and its other rows are told apart by a
// name. Steps within a row run from left to right, so a grade or rank is set before the window
// opens.
const ScreenTable screens = {
    SCREEN(ChallengeWinII, openRivalLadder()),
    SCREEN(ChallengeSoreWin, openBesideLadder(game, "soreBtn")),
    SCREEN(ChallengeRankWin, openBesideLadder(game, "rankingBtn")),
    SCREEN(ChallengeResultWin, openBesideLadder(game, "resultBtn")),
    WINDOW(ChallengeResultWin, std::vector<Ref<RivalLogDto>>()).named("Empty"),
    SCREEN(ChallengeHelpWin, openBesideLadder(game, "helpBtn")),
    WINDOW(BetPkWin, BetPkWin::TYPE_BET),
    WINDOW(BetPkWin, BetPkWin::TYPE_CONTEST).named("Tickets"),
    SCREEN(ContestWin, enterContest(game, true)),
    SCREEN(ContestWin, enterContest(game, false)).named("Filling"),
    SCREEN(ContestWin, watchFinal(game)).named("KnockedOut"),
    WINDOW(ContestEnterWin, 10),
    SCREEN(PkWin, openPk()),
    SCREEN(PkWin, game.console("set grade 28"); openPk()).named("Locked"),
    SCREEN(PkRankWin, game.console("ranked 1120"); openPk(PkMode::ranked)),
    SCREEN(PkKingRewardWin, openRewards(game, "tabBar/btn_rank")),
    SCREEN(PkKingRewardWin, openRewards(game, "btn_phase")).named("Divisions"),
    SCREEN(PkKingRewardWin, openRewards(game, "btn_self")).named("Leaders"),
    SCREEN(TitleMatchWin, openTournament()),
    SCREEN(PvpArenaWaitWin, openBetRoom(PvpArenaWaitWin::ownRoom(), 50)),
    SCREEN(PvpArenaWaitWin, openFullRoom()).named("Full"),
    WINDOW(MorraWin).withoutWayOut(),
    SCREEN(PkFriendInviteWin, openFriendPicker(SendInvitation(Session::scope(), TitleMatchData::sendInvite))),
    SCREEN(PkInviteWin, TitleMatchData::accpetInviteDto(); openPkInvitations()),
};
// This has to stay below the table: objects of one source file are constructed in the order of
// their definition, and this one reads the table.
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
