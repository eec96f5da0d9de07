#include "features/random_player.h"

#include "features/chat/my_friend_info_win.h"
#include "features/chat/my_friends_selector.h"
#include "shell/records/player_info.h"

namespace zizod {
namespace {

const ScreenTable screens = {
    SCREEN(MyFriendInfoWin, openPlayerInfo("2001")),
    SCREEN(MyFriendInfoWin, openPlayerInfo(PlayerInfo::playerDto()->id, WhisperButton::hidden)).named("Own"),
    WINDOW(MyFriendsSelector),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
