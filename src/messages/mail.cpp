/*
 * Groups the game's own mail records, not the framework's, as mailRecords.
 */
#include "messages/mail.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(mailRecords, MailDto, GetAttachmentDto, GetAllAttachmentDto)

} // namespace zizod
