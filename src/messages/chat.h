#pragma once

#include "wire/record.h"

namespace zizod {

/// One chat line.
struct ChannelTalk : Record {
    static constexpr int32_t ChannelType_CurrentChannel = 0;
    static constexpr int32_t ChannelType_WorldChannel = 1;
    static constexpr int32_t ChannelType_TribeChannel = 2;
    static constexpr int32_t ChannelType_SystemChannel = 3;
    static constexpr int32_t ChannelType_UnionChannel = 4;

    std::string sayerId; // empty on a line of the system
    std::string sayerName;
    std::string message; // JSON
    int32_t type = 0;    // 1 world, 4 guild, -1 private
    std::string listenerId;
    std::string listenerName;
    std::string time; // seconds since 1970
    RECORD(ChannelTalk, Record, "cn.morun.player.msg.ChannelTalk", sayerId, sayerName, message, type, listenerId,
           listenerName, time)
};

/// A chat line that shows off a hero or an equipment part.
struct ChannelItemNotify : Record {
    static constexpr int32_t PackType_Item = 0;
    static constexpr int32_t PackType_Pet = 1;
    static constexpr int32_t PackType_Equip = 2;
    static constexpr int32_t PackType_Rune = 3;
    static constexpr int32_t PackType_Role = 4;

    std::string sayerId;
    std::string sayerName;
    int32_t sayerGrade = 0;
    std::string time;
    Value item; // a PetDto or an EquipDto
    int32_t channelType = 0;
    RECORD(ChannelItemNotify, Record, "com.trelo.zizod.msg.ChannelItemNotify", sayerId, sayerName, sayerGrade, time,
           item, channelType)
};

/// The lines of these players are to be taken out of the world chat.
struct DelPlayerTalkNotify : Record {
    Many<std::string> playerIds;
    RECORD(DelPlayerTalkNotify, Record, "com.trelo.zizod.msg.DelPlayerTalkNotify", playerIds)
};

/// The base of notices to everybody.
struct ChannelBroadcastNotify : Record {
    int32_t times = 0;
    int32_t priority = 0;
    RECORD(ChannelBroadcastNotify, Record, "com.trelo.zizod.broadcast.msg.ChannelBroadcastNotify", times, priority)
};

/// A notice for the scrolling bar; it may hold colour markup.
struct GeneralBroadcastNotify : ChannelBroadcastNotify {
    std::string message;
    RECORD(GeneralBroadcastNotify, ChannelBroadcastNotify, "com.trelo.zizod.broadcast.msg.GeneralBroadcastNotify",
           message)
};

} // namespace zizod
