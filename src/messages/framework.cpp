/*
 * Groups the records of zizod::framework under the one name frameworkRecords.
 */
#include "messages/framework.h"

#include "wire/record_family.h"

namespace zizod {

// Each name carries its namespace because zizod has a MailDto of its own, which is a different
// record with other fields.
RECORD_FAMILY(frameworkRecords, framework::FriendGroupDto, framework::FriendInviteNotify, framework::FriendReplyNotify,
              framework::MailAttachmentDto, framework::MailDto, framework::MailNotify, framework::GeneralItem,
              framework::Shortcut, framework::BackpackDto, framework::PackItemDto, framework::PackItemNotify,
              framework::ShortcutDto, framework::ShortcutList, framework::ApplyDto, framework::PermissionDto,
              framework::UnionDto, framework::UnionInviteNotify, framework::UnionPostDto, framework::UnionUpdateNotify)

} // namespace zizod
