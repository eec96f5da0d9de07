/*
 * Gathers the five records of the tournament into the family tournamentRecords.
 */
#include "messages/tournament.h"

#include "wire/record_family.h"

namespace zizod {

RECORD_FAMILY(tournamentRecords, PvpMatchPresentDto, MatchDto, MyMatchDto, MonsterMatchNotify, PvpMatchRewardResult)

} // namespace zizod
