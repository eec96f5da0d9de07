/*
 * Lists the chat's screens in a table that also feeds the random player. Screens of the chat
 * window go through chat(), which starts over the city with the chat closed and taps its way to
 * the wanted tab or panel.
 */
#include "features/random_player.h"

#include "features/chat/add_friend_win.h"
#include "features/chat/chat_win.h"
#include "features/chat/my_friend_info_win.h"
#include "features/chat/my_friends_selector.h"
#include "shell/records/player_info.h"

namespace zizod {

template<> Ref<WindowBase> windowOrScene<ChatWin>() { return ChatWin::current(); }

namespace {

/// Opens the chat over the city, and taps these controls.
void chat(PlayerFixture& game, std::vector<const char*> taps = {}) {
    game.showCity();
    // A chat left open would be in the way, as the first tap has to open it through chatEntry.
    closeChat();
    game.pass(0.6);
    taps.insert(taps.begin(), "chatEntry");
    for (const auto path : taps) {
        // For the random player the gateway may have refused, or a friend be gone.
        if (!search::spotOn(search::first(path))) return;
        game.tapOn(path);
        game.comeToRest();
        game.pass(0.6);
    }
}

const ScreenTable screens = {
    SCREEN(ChatWin, chat(game)),
    SCREEN(ChatWin, chat(game, {"addFaceBtn"})).named("Faces"),
    SCREEN(ChatWin, chat(game, {"friendBtn", "friend2073/info", "playerInfo/whisperBtn", "addFend"})).named("Private"),
    SCREEN(ChatWin, chat(game, {"friendBtn"})).named("Friends"),
    SCREEN(ChatWin, chat(game, {"friendBtn", "friendApplyBtn"})).named("Applications"),
    SCREEN(ChatWin, chat(game, {"uniconBtn"})).named("NoGuild").playedBy("novice"),
    WINDOW(AddFriendWin),
    SCREEN(MyFriendInfoWin, openPlayerInfo("2001")),
    SCREEN(MyFriendInfoWin, openPlayerInfo(PlayerInfo::playerDto()->id, WhisperButton::hidden)).named("Own"),
    WINDOW(MyFriendsSelector),
};
const RandomPlayer randomPlayer(screens);

} // namespace
} // namespace zizod
