/*
 * Gathers the sign-in calendar's message types into one record family, signInRecords.
 */
#include "messages/sign_in.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(signInRecords, DayRewardDto, DayStatus, LogonRewardDto, LogonRewardStatusDto, GetLogonRewardDto,
              VerifyLogonRewardDto)

} // namespace zizod
