#pragma once

#include "messages/envelope.h"

/// Records of the server's framework. They may arrive, but the game makes no use of them.
namespace zizod::framework {

/// A named group of friends.
struct FriendGroupDto : GeneralResponse {
    int32_t id = 0;
    std::string name;
    RECORD(FriendGroupDto, GeneralResponse, "cn.morun.friend.msg.FriendGroupDto", id, name)
};

/// Somebody asks to be the player's friend.
struct FriendInviteNotify : Record {
    std::string inviterId;
    std::string inviteMsg;
    RECORD(FriendInviteNotify, Record, "cn.morun.friend.msg.FriendInviteNotify", inviterId, inviteMsg)
};

/// Somebody has answered the player's friend request.
struct FriendReplyNotify : Record {
    std::string replyId;
    RECORD(FriendReplyNotify, Record, "cn.morun.friend.msg.FriendReplyNotify", replyId)
};

/// An item attached to one of the framework's mails.
struct MailAttachmentDto : Record {
    std::string itemUniqueId;
    int32_t itemId = 0;
    int32_t itemCount = 0;
    int32_t bindType = 0;
    int32_t itemGrade = 0;
    int32_t itemGroup = 0;
    RECORD(MailAttachmentDto, Record, "cn.morun.mail.msg.MailAttachmentDto", itemUniqueId, itemId, itemCount, bindType,
           itemGrade, itemGroup)
};

/// The framework's mail; the mailbox uses the game's record of the same name.
struct MailDto : GeneralResponse {
    std::string id;
    std::string fromPlayerId;
    std::string fromPlayerName;
    std::string dateTime;
    bool read = false;
    int32_t catalog = 0;
    int32_t contextType = 0;
    Many<Value> attachments;
    RECORD(MailDto, GeneralResponse, "cn.morun.mail.msg.MailDto", id, fromPlayerId, fromPlayerName, dateTime, read,
           catalog, contextType, attachments)
};

/// One of the framework's mails has arrived.
struct MailNotify : Record {
    Ref<MailDto> mailDto;
    RECORD(MailNotify, Record, "cn.morun.mail.msg.MailNotify", mailDto)
};

/// A row of the framework's item catalogue.
struct GeneralItem : Record {
    int32_t id = 0;
    int32_t itemType = 0;
    std::string name;
    int32_t maxOverlay = 0;
    int32_t icon = 0;
    int32_t itemLevel = 0;
    bool dropable = false;
    std::string description;
    int32_t systemMoney = 0;
    int32_t bindType = 0;
    RECORD(GeneralItem, Record, "cn.morun.player.data.GeneralItem", id, itemType, name, maxOverlay, icon, itemLevel,
           dropable, description, systemMoney, bindType)
};

/// What a shortcut key is bound to.
struct Shortcut : Record {
    int32_t key = 0;
    int32_t type = 0;
    int32_t value = 0;
    RECORD(Shortcut, Record, "cn.morun.player.model.Shortcut", key, type, value)
};

/// The framework's backpack.
struct BackpackDto : GeneralResponse {
    Many<Value> dtos;
    int32_t capability = 0;
    RECORD(BackpackDto, GeneralResponse, "cn.morun.player.msg.BackpackDto", dtos, capability)
};

/// A stack in the framework's backpack.
struct PackItemDto : GeneralResponse {
    static constexpr int32_t BindType_Unbind = 0, BindType_Bind = 1, BindType_UseBind = 2;

    int32_t index = 0;
    int32_t count = 0;
    int32_t itemId = 0;
    int32_t bindType = 0;
    std::string uniqueId;
    Value extra;
    RECORD(PackItemDto, GeneralResponse, "cn.morun.player.msg.PackItemDto", index, count, itemId, bindType, uniqueId,
           extra)
};

/// Stacks of the framework's backpack have changed or gone.
struct PackItemNotify : Record {
    int32_t backpackId = 0;
    Many<Value> updateItems;
    Many<Value> deleteItems;
    RECORD(PackItemNotify, Record, "cn.morun.player.msg.PackItemNotify", backpackId, updateItems, deleteItems)
};

/// One shortcut as a reply.
struct ShortcutDto : GeneralResponse {
    int32_t key = 0;
    int32_t type = 0;
    int32_t value = 0;
    RECORD(ShortcutDto, GeneralResponse, "cn.morun.player.msg.ShortcutDto", key, type, value)
};

/// All shortcuts of the player.
struct ShortcutList : GeneralResponse {
    Many<Value> shortcuts;
    RECORD(ShortcutList, GeneralResponse, "cn.morun.player.msg.ShortcutList", shortcuts)
};

/// An application to a union.
struct ApplyDto : Record {
    std::string playerId;
    std::string reason;
    RECORD(ApplyDto, Record, "cn.morun.union.msg.ApplyDto", playerId, reason)
};

/// A right within a union.
struct PermissionDto : Record {
    std::string name;
    int32_t value = 0;
    RECORD(PermissionDto, Record, "cn.morun.union.msg.PermissionDto", name, value)
};

/// A union, the framework's kind of guild.
struct UnionDto : GeneralResponse {
    std::string id;
    std::string name;
    std::string bulletin;
    std::string icon;
    int32_t grade = 0;
    int32_t exp = 0;
    std::string leaderId;
    int32_t memberCount = 0;
    RECORD(UnionDto, GeneralResponse, "cn.morun.union.msg.UnionDto", id, name, bulletin, icon, grade, exp, leaderId,
           memberCount)
};

/// An invitation to a union.
struct UnionInviteNotify : Record {
    std::string unionId;
    std::string unionName;
    std::string inviterId;
    std::string inviterName;
    RECORD(UnionInviteNotify, Record, "cn.morun.union.msg.UnionInviteNotify", unionId, unionName, inviterId,
           inviterName)
};

/// An office within a union.
struct UnionPostDto : Record {
    int32_t id = 0;
    std::string name;
    RECORD(UnionPostDto, Record, "cn.morun.union.msg.UnionPostDto", id, name)
};

/// Something has happened in the player's union.
struct UnionUpdateNotify : Record {
    static constexpr int32_t UpdateType_Bulletin = 0;
    static constexpr int32_t UpdateType_DefaultPost = 1;
    static constexpr int32_t UpdateType_DefaultPermission = 2;
    static constexpr int32_t UpdateType_Abdicate = 3;
    static constexpr int32_t UpdateType_NewLeader = 4;
    static constexpr int32_t UpdateType_AuditNewMember = 5;
    static constexpr int32_t UpdateType_InviteNewMember = 6;
    static constexpr int32_t UpdateType_TickMember = 7;
    static constexpr int32_t UpdateType_QuitUnion = 8;
    static constexpr int32_t UpdateType_GrandPermission = 9;
    static constexpr int32_t UpdateType_GrandPost = 10;
    static constexpr int32_t UpdateType_UpdateTech = 11;

    int32_t type = 0;
    std::string opId;
    std::string opName;
    std::string beOpId;
    std::string beOpName;
    std::string others;
    RECORD(UnionUpdateNotify, Record, "cn.morun.union.msg.UnionUpdateNotify", type, opId, opName, beOpId, beOpName,
           others)
};

} // namespace zizod::framework
