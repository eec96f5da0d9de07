#pragma once

#include "base/event.h"
#include "base/value.h"
#include "messages/chat.h"

namespace zizod {

/// Something has happened in the chat, or the player has touched a link in one of its lines.
struct ChatEvent : Event {
    /// A private line has come that the player hasn't seen. The low line before NEW is the full-width character.
    static constexpr auto NEW_WHISPER = "ChatEvent.YOU_HAVE_A＿NEW_WHISPE_MSG";
    /// Posted for every line once it is filed, with `channelTalk`.
    static constexpr auto YOU_HAVE_A_NEW_MSG = "ChatEvent.YOU_HAVE_A_NEW_MSG";
    /// Lines have been taken out of the world channel; `param` lists their senders' ids.
    static constexpr auto DEL_MSG_FROM_WORD = "ChatEvent.DEL_MSG_FROM_WORD";
    static constexpr auto CHATWIN_HIDE = "ChatEvent.CHATWIN_HIDE";

    // Invitation links. `param` is the link's data, which another player's client wrote.
    static constexpr auto TEAM_BATTLE_WORLD_INVITE = "TeamBattle_world_invite";
    static constexpr auto TEAM_BATTLE_FRIEND_INVITE = "TeamBattle_friend_invite";
    static constexpr auto BET_PK_FRIEND_INVITE = "BET_PK_FRIEND_INVITE";

    explicit ChatEvent(std::string type, Ref<ChannelTalk> line = {}, Value param = {})
        : Event(std::move(type)), channelTalk(std::move(line)), param(std::move(param)) {}

    Ref<ChannelTalk> channelTalk;
    Value param;
};

} // namespace zizod
