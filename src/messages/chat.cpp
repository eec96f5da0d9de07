/*
 * Gathers chat lines and broadcast notices into chatRecords(), which messageCatalogue() calls.
 */
#include "messages/chat.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(chatRecords, ChannelTalk, ChannelItemNotify, DelPlayerTalkNotify, ChannelBroadcastNotify,
              GeneralBroadcastNotify)

} // namespace zizod
