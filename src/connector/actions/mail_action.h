/*
 * Declares reading, deleting and emptying mails. Lists and views are repeatable, while deleting
 * and taking attachments are not.
 */
#pragma once

#include "connector/request.h"
#include "messages/mail.h"

namespace zizod {

/// The mailbox.
REQUEST_FAMILY(MailAction, "/mail/") {
    REPEATABLE(ListDto, listMails); // of MailDto
    // One text carries the ids of several mails.
    REQUEST(ListDto, deleteMails, (std::string, mailIds));
    REPEATABLE(GeneralResponse, viewMailAttachment, (std::string, mailId));
    REQUEST(GetAttachmentDto, getMailAttachment, (std::string, mailId));
    REQUEST(GetAllAttachmentDto, getMailAttachments);
};

} // namespace zizod
