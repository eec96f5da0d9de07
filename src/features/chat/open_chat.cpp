/*
 * Opens the chat window and the popup about a player for other features. whisperTo() leaves the
 * partner in ChatDataModel and slides the window in, at once or when a repeated check finds the
 * city in front. The openPlayerInfo() variants ask for a card where they have none and end in
 * showCard(), which goes through the friends' record before it makes the popup.
 */
#include "features/chat/open_chat.h"

#include "connector/actions/player_action.h"
#include "connector/actions/sns_action.h"
#include "connector/ask.h"
#include "display/frame_clock.h"
#include "features/chat/chat_win.h"
#include "features/chat/data/friends_data_model.h"
#include "features/chat/my_friend_info_win.h"
#include "shell/session.h"
#include "ui/notice.h"
#include "ui/popups.h"
#include "ui/scenes.h"

#include <algorithm>

namespace zizod {
namespace {

constexpr double LOOK_AGAIN = 0.2;

// Kept in the session, so that at most one whisper waits and a later call can reach the task of an
// earlier one.
struct PendingWhisper {
    Task forTheCity;
};

/// What only adorns the screen may lie over it.
bool cityIsInFront() {
    const auto city = Scenes::mainCityScene();
    const auto covers = [](const auto& window) { return bool(Popups::instance().overlayOf(window)); };
    return city && city == Scenes::currentScene() && city->visible() &&
           std::ranges::none_of(WindowBase::opened(), covers);
}

/// The popup's buttons depend on who is a friend.
void showCard(Ref<TargetInfoDto> card, Ref<FriendPlayerDto> asFriend, WhisperButton whisper) {
    // The popup reads the battle record without a check, so a card that lacks it opens nothing.
    if (!card || !card->battleMemberDto) return;
    FriendsDataModel::resetSns({Scenes::stay(), [=] { openWindow<MyFriendInfoWin>(card, asFriend, whisper); }}, false,
                               "请求sns");
}

void showFriend(FriendPlayerDto& player) {
    const auto card = make<TargetInfoDto>();
    card->battleMemberDto = player.battleMemberDto;
    card->experienceDto = player.experienceDto;
    showCard(card, &player, WhisperButton::shown);
}

} // namespace

void openChat() { ChatWin::slideIn(); }

void openFriends() { ChatWin::slideIn(ChatWin::FRIENDS); }

void closeChat() {
    if (const auto window = ChatWin::current()) window->destroy();
}

void whisperTo(Ref<WhisperTargetData> partner) {
    Task& waiting = Session::get<PendingWhisper>().forTheCity;
    // Cancelled even if the window can open now; a task left from an earlier call would slide the
    // chat in a second time.
    waiting.cancel();
    ChatDataModel::choosePartner(std::move(partner));
    if (cityIsInFront()) return ChatWin::slideIn(ChatWin::PRIVATE);
    green("回到主城后就能私聊");
    // The reference leads into the session's record, and the task runs in that same session's
    // scope. It must cancel itself, or the window would be slid in again at each further check.
    waiting = every(Session::scope(), LOOK_AGAIN, [&waiting] {
        if (!cityIsInFront()) return;
        waiting.cancel();
        ChatWin::slideIn(ChatWin::PRIVATE);
    });
}

void openPlayerInfo(Ref<TargetInfoDto> player, WhisperButton whisper) { showCard(std::move(player), {}, whisper); }

void openPlayerInfo(const std::string& playerId, WhisperButton whisper, int teamIndex, const std::string& loadingText) {
    ask(PlayerAction::getBattleTarget(0, playerId, teamIndex), loadingText)
        .then(Scenes::stay(), [whisper](TargetInfoDto& card) { showCard(&card, {}, whisper); });
}

// The friend is passed along as `asFriend`, which gives the popup its delete button; the other two
// variants pass none.
void openPlayerInfo(Ref<FriendPlayerDto> player) {
    if (!player) return;
    if (player->battleMemberDto) return showFriend(*player);
    ask(SnsAction::friendInfo(player->id), "请求好友信息").then(Scenes::stay(), showFriend);
}

} // namespace zizod
