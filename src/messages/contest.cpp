/*
 * Enters the contest's state, bracket and reward records into messageCatalogue() through
 * contestRecords().
 */
#include "messages/contest.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(contestRecords, ContestDto, ContestMatchDto, ContestRoomDto, ContestStaticPetDto, Pvp2ContestRewardResult,
              BetPvp2RewardResult)

} // namespace zizod
