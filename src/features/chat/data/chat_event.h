#pragma once

#include "base/value.h"
#include "rules/massage_data.h"
#include "shell/notification.h"

#include <string>
#include <vector>

namespace zizod {

/// What happens in the chat, and the links in its lines that the player can touch.
struct ChatEvent {
    /// Private lines have come that the player hasn't seen, or he has seen them.
    static constexpr auto UNREAD_WHISPERS = "ChatEvent.UNREAD_WHISPERS";
    /// Posted for every line once it is filed.
    static constexpr Notification<Ref<MassageData>> YOU_HAVE_A_NEW_MSG{"ChatEvent.YOU_HAVE_A_NEW_MSG"};
    /// The lines of the players with these ids have been taken out of the world channel.
    static constexpr Notification<std::vector<std::string>> DEL_MSG_FROM_WORD{"ChatEvent.DEL_MSG_FROM_WORD"};
    /// The chat slides in over the city; it has gone again.
    static constexpr auto CHATWIN_SHOW = "ChatEvent.CHATWIN_SHOW";
    static constexpr auto CHATWIN_HIDE = "ChatEvent.CHATWIN_HIDE";
    /// After a login: the history and the friends have to be fetched anew.
    static constexpr auto HOLDERS_RESET = "ChatEvent.HOLDERS_RESET";

    // Invitation links, with the link's data. Another player's client wrote that, and may have lied.
    static constexpr Notification<Value> TEAM_BATTLE_WORLD_INVITE{ChatLink::TEAM_BATTLE_WORLD_INVITE};
    static constexpr Notification<Value> TEAM_BATTLE_FRIEND_INVITE{ChatLink::TEAM_BATTLE_FRIEND_INVITE};
    static constexpr Notification<Value> BET_PK_FRIEND_INVITE{ChatLink::BET_PK_FRIEND_INVITE};
    // The same for a piece or a hero that somebody has shown. Nothing answers them yet.
    static constexpr Notification<Value> SHOW_EQUIP_FROM_CHAT{ChatLink::SHOW_EQUIP_FROM_CHAT};
    static constexpr Notification<Value> SHOW_PET_FROM_CHAT{ChatLink::SHOW_PET_FROM_CHAT};
};

} // namespace zizod
