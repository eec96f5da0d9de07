#include "features/random_player.h"

#include "features/arena/data/title_match_data.h"
#include "features/arena/hub/pk_win.h"
#include "features/arena/ranked/pk_king_reward_win.h"
#include "features/arena/ranked/pk_rank_win.h"
#include "features/arena/ranked/title_match_win.h"
#include "features/arena/room/morra_win.h"
#include "features/arena/room/pk_friend_invite_win.h"
#include "features/arena/room/pk_invite_win.h"
#include "shell/session.h"

namespace zizod {
namespace {

void openRewards(PlayerFixture& game, const char* tab) {
    game.console("ranked 1120");
    openPk(PkMode::ranked);
    game.comeToRest();
    game.tapAndWait("btn_reward");
    game.tapAndWait(tab);
}

void openFullRoom() {
    const auto room = PvpArenaWaitWin::ownRoom();
    room->roomPlayer2 = copyOf(room->roomPlayer1);
    room->roomPlayer2->nickname = "七个字的长名字";
    room->roomPlayer2->roleId = 11005;
    room->roomPlayer2->zelt_vip_level = 3;
    PvpArenaWaitWin::openPvpWait({WaitOrigin::invitation}, room);
}

void refuseBets(PlayerFixture& game) {
    for (const std::string request : {"inviteToFriend", "joinRoom"})
        game.console("reply /betpvp/" + request + R"( ErrorResponse {"message": "房间不存在"})");
}

const ScreenTable screens = {
    SCREEN(PkWin, openPk()),
    SCREEN(PkWin, game.console("set grade 28"); openPk()).named("Locked"),
    SCREEN(PkRankWin, game.console("ranked 1120"); openPk(PkMode::ranked)),
    SCREEN(PkKingRewardWin, openRewards(game, "tabBar/btn_rank")),
    SCREEN(PkKingRewardWin, openRewards(game, "btn_phase")).named("Divisions"),
    SCREEN(PkKingRewardWin, openRewards(game, "btn_self")).named("Leaders"),
    SCREEN(TitleMatchWin, openTournament()),
    SCREEN(PvpArenaWaitWin, refuseBets(game); openBetRoom(PvpArenaWaitWin::ownRoom(), 50)),
    SCREEN(PvpArenaWaitWin, openFullRoom()).named("Full"),
    WINDOW(MorraWin),
    SCREEN(PkFriendInviteWin, openFriendPicker(SendInvitation(Session::scope(), TitleMatchData::sendInvite))),
    SCREEN(PkInviteWin, refuseBets(game); TitleMatchData::accpetInviteDto(); openPkInvitations()),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
