#pragma once

#include "messages/backpack.h"
#include "messages/envelope.h"

namespace zizod {

/// A mail; pushed when it arrives.
struct MailDto : Record {
    std::string id;
    std::string dateTime; // milliseconds since 1970
    Many<Ref<PackUnitDto>> attachments;
    std::string subject;
    std::string context;
    std::string sender;
    RECORD(MailDto, Record, "com.trelo.zizod.mail.msg.MailDto", id, dateTime, attachments, subject, context, sender)
};

/// Answer to taking a mail's attachments.
struct GetAttachmentDto : GeneralResponse {
    std::string mailId;
    Ref<PetOrItemDto> petOrItemDto;
    bool deleted = false;
    RECORD(GetAttachmentDto, GeneralResponse, "com.trelo.zizod.mail.msg.GetAttachmentDto", mailId, petOrItemDto,
           deleted)
};

/// Answer to taking the attachments of all mails.
struct GetAllAttachmentDto : GeneralResponse {
    Ref<PetOrItemDto> petOrItemDto;
    Many<Ref<MailDto>> mails; // the mailbox afterwards; missing: unchanged
    RECORD(GetAllAttachmentDto, GeneralResponse, "com.trelo.zizod.mail.msg.GetAllAttachmentDto", petOrItemDto, mails)
};

} // namespace zizod
