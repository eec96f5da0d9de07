/*
 * Groups the ranked-play and duel-invitation records into qualifyingRecords.
 */
#include "messages/qualifying.h"

#include "wire/record_family.h"

namespace zizod {

// PvpQualifyingRewardResult is listed without its base RewardResult, which qualifying.h does not
// declare.
RECORD_FAMILY(qualifyingRecords, PvpQualifyingDto, PvpQualifyingRewardDto, PvpQualifyingRankRewardDto,
              PvpQualifyingHelpInfoDto, PvpQualifyingLeaderPlayerDto, PvpQualifyingLeaderBoardDto,
              PvpQualifyingRewardResult, InviteBattleNotify, DeleteInviteBattleNotify, RefuseInviteBattleNotify)

} // namespace zizod
