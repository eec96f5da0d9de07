/*
 * Groups the friend list, stamina gift and friend notice records under the name friendsRecords.
 */
#include "messages/friends.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(friendsRecords, FriendPlayerDto, SnsDto, AcceptStrengthDto, InviteDto, NewFriendNotify,
              RemoveFriendNotify, FriendStatusNotify, FriendUpgradeNotify, PresentStrengthNotify)

} // namespace zizod
