/*
 * Groups the arena's ladder, challenge, log and reward records into rivalRecords.
 */
#include "messages/rival.h"

#include "wire/record_family.h"

namespace zizod {

// Names must match rival.h's spelling exactly, DeletRivalPlayerDto included.
RECORD_FAMILY(rivalRecords, RivalPlayerDto, RivalRankRewardDto, RivalDto, LastRivalQuotaDto, BuyRivalQuotaDto,
              RivalLogDto, RivalRewardResult, RivalScoreRewardDto, RivalScoreDto, GetScoreRewardDto,
              DeletRivalPlayerDto, ChangeRivalPlayerStatusNotify)

} // namespace zizod
