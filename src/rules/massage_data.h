#pragma once

#include "messages/chat.h"
#include "messages/player.h"

#include <string>
#include <vector>

namespace zizod {

/// The links that a line may carry. Under any other name a link is plain text.
struct ChatLink {
    static constexpr auto CHECK_HERO_INFO = "ChatEvent.CHECK_HERO_INFO";        ///< With `heroid`.
    static constexpr auto TEAM_BATTLE_WORLD_INVITE = "TeamBattle_world_invite"; ///< With `roomId`, as the next.
    static constexpr auto TEAM_BATTLE_FRIEND_INVITE = "TeamBattle_friend_invite";
    static constexpr auto BET_PK_FRIEND_INVITE = "BET_PK_FRIEND_INVITE"; ///< With `roomId`, `betValue`, `playerID`.
    static constexpr auto SHOW_EQUIP_FROM_CHAT = "ChatEvent.SHOW_EQUIP_FROM_CHAT";
    static constexpr auto SHOW_PET_FROM_CHAT = "ChatEvent.SHOW_PET_FROM_CHAT";
};

/// Some words of a line; with an event they are a link.
struct MassagePart {
    static constexpr uint32_t LINK_COLOR = 0x7FD8FF, INVITATION_COLOR = 0x06F200;

    std::string content;
    std::string event = "";
    uint32_t color = LINK_COLOR;
};
using MassageParts = std::vector<MassagePart>;

/// One line of chat. It travels as JSON that its sender's client wrote, so nothing in it is taken on trust.
struct MassageData : Counted {
    static constexpr int PRIVATE_CHANNEL = -1;
    /// The most that a player may type, in bytes, and that an invitation says.
    static constexpr size_t LONGEST_TYPED = 140, LONGEST_WITH_LINK = 300;
    /// What all writers give a line as its colour; readers have colours of their own.
    static constexpr uint32_t NICKNAME_COLOR = 0x2E0000;

    /// None when the body isn't well-formed. Its sender is who the server says.
    static Ref<MassageData> read(const ChannelTalk& talk);

    bool isSystem() const { return sayerId.empty(); }
    /// The event of its last link; empty when it has none.
    std::string linkEvent() const;
    size_t longest() const { return linkEvent().empty() ? LONGEST_TYPED : LONGEST_WITH_LINK; }
    /// Cuts what no player could have typed.
    void shorten();

    std::string sayerId, name;
    int32_t level = 0, roleId = 0;
    bool is_zelt_vip = false, is_zelt_year_vip = false, is_super_zelt_vip = false;
    int32_t zelt_vip_level = 0;
    int32_t type = 0;
    int64_t time = 0; ///< In seconds since 1970.
    MassageParts content;
    Value data; ///< What its link leads to.
    /// Of a private line. On the player's own, `name` is his partner's.
    bool isSendToMe = false, isMySend = false;
};

/// The body of a new line of this player. An invitation is
///
///     zMsg(player, {{words}, {"点击加入", ChatLink::TEAM_BATTLE_WORLD_INVITE, MassagePart::INVITATION_COLOR}},
///          Value::map({{"roomId", id}}))
std::string zMsg(const ZizodPlayerDto& sayer, const MassageParts& content, const Value& data = {});

} // namespace zizod
